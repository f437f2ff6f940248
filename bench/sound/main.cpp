// Renders assets/sounds.csv and names the rows that leave their rank of loudness, or judges a recording: docs/art.md.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <string>

#include "Loudness.h"
#include "engine/base/Text.h"
#include "engine/io/Storage.h"
#include "engine/sound/SoundTable.h"

namespace {

// The first one that lists a clip, or the beginning of its name followed by *, counts.
struct Rank {
    double loudness;
    // Separated by single spaces, at which RankOf splits them.
    std::string_view clips;
};
// The order of the rows decides. Exact names must stand above the patterns that would also take
// them: sfx_boss_won gets -17 from the first row, while a boss clip that is not listed by name
// falls through to sfx_boss_* and -20. The row sfx_* has to stay below all other rows for effects,
// or those under it would never be reached.
constexpr Rank kRanks[] = {
    {-17,
     "sfx_boss_won sfx_victory sfx_hero_levelup sfx_hero_death sfx_hero_rebirth_02 sfx_item_get_ss "
     "sfx_item_transcend"},
    {-22,
     "sfx_boss_bull_ready sfx_boss_condor_squall sfx_boss_condor_tornado sfx_boss_condor_magneticfield "
     "sfx_boss_goat_clone_start sfx_monster_boss_skill_active sfx_hero_ultimateskill_active sfx_hero_rush_stage "
     "sfx_powerup sfx_scene_change sfx_dice_double sfx_roll_reward sfx_soul_unlock_start sfx_soul_upgrade "
     "sfx_summon_monstercard"},
    {-24,
     "sfx_boss_condor_egg_appear sfx_boss_goat_clone_appear sfx_boss_goat_trap_set sfx_boss_queenbee_spawnbee "
     "sfx_soul_equip sfx_soul_dispatch sfx_dice_roll sfx_buff sfx_change_stat sfx_etc_levelup "
     "sfx_costume_equip sfx_rune_equip"},
    {-33,
     "sfx_hero_attack_* sfx_monster_attack sfx_monster_death_* sfx_hero_skill_active sfx_hero_skill_012-2 "
     "sfx_hero_ultimateskill_001-2"},
    {-20,
     "sfx_boss_* sfx_monster_boss_* sfx_hero_ultimateskill_* sfx_hero_rebirth_01 sfx_item_gradeup "
     "sfx_relic_gradeup sfx_add_vip"},
    {-24, "sfx_item_*"},
    {-28,
     "sfx_click sfx_close sfx_notice sfx_roll sfx_dice_playermove sfx_etc_coin_loop vox_02 sfx_soul_active "
     "sfx_soul_shield"},
    {-30, "sfx_soul_* sfx_swap sfx_reward_get"},
    {-34, "sfx_coin_get sfx_etc_get_soul sfx_text_*"},
    {-40, "sfx_hero_move"},
    {-27, "sfx_*"},
    {-23, "bgm_*"},
};
// In LUFS, to either side of the rank.
constexpr double kLeeway = 1;
constexpr double kLimit = 0.6;  // the mixer bends what is louder, even a clip that plays alone

// Only a star at the end has a meaning. What stands before it must begin the clip's name; without
// a star the whole name must be equal.
bool Names(std::string_view pattern, std::string_view clip) {
    return pattern.ends_with('*') ? clip.starts_with(pattern.substr(0, pattern.size() - 1)) : clip == pattern;
}

double RankOf(std::string_view clip) {
    for (const Rank& rank : kRanks)
        for (const std::string_view pattern : Split(rank.clips, ' '))
            if (Names(pattern, clip)) return rank.loudness;
    // A clip that no row covers ends the check with an exception, so a new kind of name needs a
    // row first.
    throw std::invalid_argument(std::string(clip) + " has no rank");
}

// An effect counts by its loudest moment, half of it by what a phone lets through; music by all of it.
double LoudnessOf(const Score& score) {
    const std::vector<float> samples = Synth::Render(score);
    // A score with a loop is taken for music.
    if (score.loop > 0) return Loudness::Mean(samples);
    // The mean of two levels in decibels, not of energies: -20 in full and -26 on a phone give
    // -23. A clip that lives on low tones therefore counts as quieter.
    return (Loudness::Loudest(samples) + Loudness::Loudest(Loudness::OnAPhone(samples))) / 2;
}

// Expects bare floats in the machine's own byte order, at Synth::kRate and without a header. Bytes
// behind the last whole float are dropped.
int Judge(const char* file) {
    // A file that cannot be read becomes an empty one and ends in the same exception.
    const std::string bytes = Files::Read(file).value_or("");
    std::vector<float> samples(bytes.size() / sizeof(float));
    if (samples.empty()) throw std::invalid_argument(std::string(file) + " is no recording");
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
    // Counts samples beyond the limit in either direction; one of exactly the limit is not
    // counted.
    const auto bent = std::ranges::count_if(samples, [](float sample) { return std::abs(sample) > kLimit; });
    std::printf("%.0f s, %.1f LUFS, %.4f %% bent by the limiter\n", double(samples.size()) / Synth::kRate,
                Loudness::Mean(samples), 100.0 * double(bent) / double(samples.size()));
    // A recording is only described, so even a heavily bent one gives success.
    return 0;
}

int CheckRanks() {
    int strays = 0;
    for (const std::string& clip : Sounds::Names()) {
        const Score& score = Sounds::ScoreOf(clip);
        const double rank = RankOf(clip), loudness = LoudnessOf(score);
        // The volume that would bring the clip to its rank, as 20 dB are a factor of 10. With
        // volume 0.4, loudness -18 and rank -24 it is 0.4 * 10^(-0.3), about 0.2.
        const double volume = score.volume * std::pow(10, (rank - loudness) / 20);
        // Both must hold: a clip that meets its rank is still listed if its volume is above the
        // limit.
        if (std::abs(loudness - rank) <= kLeeway && score.volume <= kLimit) continue;
        strays++;
        std::printf("%s: %.1f LUFS, its rank is %.0f: volume %.2g%s\n", clip.c_str(), loudness, rank, volume,
                    volume > kLimit ? ", which is too much: give it longer or fuller tones" : "");
    }
    std::printf("%zu clips, %d out of their rank\n", Sounds::Names().size(), strays);
    // The exit status is 1 for any number of strays, so a calling script can tell failure from
    // success.
    return strays > 0;
}

}  // namespace

// The first word is the recording to judge; further words are ignored.
int main(int count, char** words) { return count > 1 ? Judge(words[1]) : CheckRanks(); }
