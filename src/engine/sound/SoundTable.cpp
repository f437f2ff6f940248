/*
 * Turns the rows of a table of text into scores. Loading keeps the cells as text; ScoreOf parses a
 * row when it is first asked for and stores the result in that row. Parsing cuts the voices at
 * '+', and each voice adds its notes to the common score. A voice that starts with no instrument's
 * name copies the notes of an earlier row, through ScoreOf again.
 */
#include "engine/sound/SoundTable.h"

#include <cctype>
#include <map>
#include <optional>
#include <span>

#include "engine/base/Fields.h"
#include "engine/io/Storage.h"

namespace {

struct SoundRow {
    std::string name;
    double volume = 1, step = 0, echo = 0;
    std::string chords, voices;
    FIELDS(name, volume, step, echo, chords, voices)
    std::optional<Score> score;  // read when it is first needed
    size_t line = 0;
};

using SoundRows = std::map<std::string, SoundRow, std::less<>>;
using Words = std::span<const std::string_view>;

constexpr int kStepsPerChord = 8;

void AddRows(SoundRows& table, std::string_view csv) {
    static size_t lines = 0;
    // The count runs on from call to call, so a row that comes by Load may borrow from those
    // loaded before it. Assigning the whole row also drops the score kept under that name.
    for (const SoundRow& row : ReadTable<SoundRow>(csv)) (table[row.name] = row).line = lines++;
}

SoundRows& Table() {
    static SoundRows table = [] {
        SoundRows rows;
        Within("sounds.csv", [&] { AddRows(rows, Files::ReadAsset("sounds.csv")); });
        return rows;
    }();
    return table;
}

std::vector<std::string_view> WordsOf(std::string_view text) {
    // These are views into the text, so the row has to outlive them.
    std::vector<std::string_view> words = Split(text, ' ');
    std::erase_if(words, [](std::string_view word) { return word.empty() || word == "|"; });
    return words;
}

// "F#" or "Bb" in front: half tones above C.
int TakeLetter(std::string_view& text) {
    // The first match is the natural note: F is 5, so "F#" gives 6, and "Bb" gives 11 - 1 = 10.
    // "Cb" gives -1, which callers must bear.
    const size_t place = text.empty() ? text.npos : std::string_view("CCDDEFFGGAAB").find(text[0]);
    if (place == text.npos) throw std::invalid_argument("is no note");
    const int shift = text.substr(1).starts_with('#') ? 1 : text.substr(1).starts_with('b') ? -1 : 0;
    text.remove_prefix(shift ? 2 : 1);
    return int(place) + shift;
}

// Tone 1 is the chord's root, near middle C; 4 is the root an octave higher.
double ChordTone(std::string_view chord, int tone) {
    // Puts each root between 55 and 66: C becomes 60, G wraps round to 55, F# is 66. Adding 5 also
    // keeps the -1 of "Cb" from making the remainder negative.
    const int root = (TakeLetter(chord) + 5) % 12 + 55;
    if (!chord.empty() && chord != "m") throw std::invalid_argument("a chord is written like F# or F#m");
    const int steps[] = {0, chord.empty() ? 4 : 3, 7};
    // For Am the root is 57, and tone 5 is its third an octave higher: 57 + 3 + 12 = 72.
    return root + steps[(tone - 1) % 3] + (tone - 1) / 3 * 12;
}

// An instrument, its options, and a word for each step; or an earlier clip with options.
class Voice {
public:
    Voice(const SoundRow& row, Words words)
        : line(row.line), chords(WordsOf(row.chords)), barSeconds(row.step * kStepsPerChord), step(row.step) {
        if (words.empty()) throw std::invalid_argument("a voice is empty");
        source = words[0];
        for (steps = words.subspan(1); !steps.empty() && steps[0].find('=') != steps[0].npos; steps = steps.subspan(1))
            Within(steps[0], [&] { ReadOption(Split(steps[0], '=')); });
        // Written as a negation so that a NaN is refused too. Both are divisors later on.
        if (!(step > 0 && barSeconds > 0)) throw std::invalid_argument("step: must be above 0");
    }

    void AddTo(Score& score) const {
        const Instrument* instrument = Synth::FindInstrument(source);
        if (!instrument) return Borrow(score);
        if (steps.empty()) throw std::invalid_argument(std::string(source) + ": has no notes");
        // Looped music repeats the words until the loop is full, whatever `times` says: 16 seconds
        // at a step of 0.5 take 32 steps, or 30 when the voice starts at 1. The half rounds to the
        // nearest step, and a voice that starts after the loop's end gets none.
        const size_t count =
            score.loop > 0 ? size_t(std::max(0.0, score.loop - at) / step + 0.5) : steps.size() * times;
        for (size_t i = 0; i < count; i++) {
            const std::string_view word = steps[i % steps.size()];
            // A "-" was already counted into the note before it, so here it is passed over like a
            // rest.
            if (word == "." || word == "-") continue;
            // "4 - - ." holds the note for 3 steps. The words wrap round, so a "-" at the start of
            // the pattern prolongs the last note of the pass before.
            size_t held = 1;
            while (i + held < count && steps[(i + held) % steps.size()] == "-") held++;
            const Note note{instrument, at + double(i) * step, double(held) * step, 0, 0, gain};
            Within(word, [&] { AddTones(score, word, note); });
        }
    }

private:
    void ReadOption(const std::vector<std::string_view>& option) {
        if (option[0] == "step") Parse(option[1], step);
        else if (option[0] == "gain") Parse(option[1], gain);
        else if (option[0] == "at") Parse(option[1], at);
        else if (option[0] == "shift") Parse(option[1], shift);
        else if (option[0] == "times") Parse(option[1], times);
        else throw std::invalid_argument("is no option");
        if (at < 0) throw std::invalid_argument("lies before the start");
    }

    void Borrow(Score& score) const {
        const auto other = Table().find(source);
        // Only a row with a smaller line number may be borrowed, so the recursion through ScoreOf
        // must end and no clip can contain itself.
        if (other == Table().end() || other->second.line >= line || !steps.empty())
            throw std::invalid_argument("'" + std::string(source) + "' is no instrument and no earlier clip");
        // Only the notes are taken; echo, volume and loop remain those of the borrowing row.
        for (const Note& note : Sounds::ScoreOf(source).notes)
            score.notes.push_back(
                {note.instrument, note.start + at, note.length, note.from + shift, note.to + shift, note.gain * gain});
    }

    void AddTones(Score& score, std::string_view word, Note note) const {
        // "1/3/5" makes three notes at once, and "1>4" one note that glides. Without a '>' front
        // and back are the same text, so the pitch stays.
        for (const std::string_view tone : Split(word, '/')) {
            const auto ends = Split(tone, '>');
            // If there are no ends, the empty text throws in Pitch before back() is reached.
            note.from = Pitch(ends.empty() ? "" : ends.front(), note.start);
            note.to = Pitch(ends.back(), note.start);
            score.notes.push_back(note);
        }
    }

    double Pitch(std::string_view text, double second) const {
        // A lone digit is a tone of the chord at that second. The tiny addition keeps a start that
        // rounding left just below a bar line from getting the chord before it.
        if (text.size() == 1 && text[0] >= '1' && text[0] <= '9' && !chords.empty())
            return shift + ChordTone(chords[size_t(second / barSeconds + 1e-6) % chords.size()], text[0] - '0');
        const int letter = TakeLetter(text);
        if (text.size() != 1 || !std::isdigit(uint8_t(text[0]))) throw std::invalid_argument("is no note");
        // "A4" gives 9 + 12 * 5 = 69, the pitch that Synth plays at 440 Hz.
        return shift + letter + 12 * (text[0] - '0' + 1);
    }

    const size_t line;
    const std::vector<std::string_view> chords;
    // From the row's step, not the voice's: a "step=" option changes the rhythm of one voice,
    // while the chords still change together in all of them. At 0.25 a chord lasts 2 seconds.
    const double barSeconds;
    std::string_view source;
    Words steps;
    double step, gain = 1, at = 0, shift = 0;
    uint64_t times = 1;
};

Score ReadScore(const SoundRow& row) {
    // The chords set the loop: four of them at a step of 0.25 last 8 seconds. A row without chords
    // gets 0 and so does not loop.
    Score score{{}, double(WordsOf(row.chords).size()) * kStepsPerChord * row.step, row.echo, row.volume};
    for (const std::string_view voice : Split(row.voices, '+')) Voice(row, WordsOf(voice)).AddTo(score);
    return score;
}

}  // namespace

bool Sounds::Exists(std::string_view clip) { return Table().contains(clip); }
double Sounds::Length(std::string_view clip) { return Exists(clip) ? ScoreOf(clip).Length() : 0; }

const Score& Sounds::ScoreOf(std::string_view clip) {
    if (!Exists(clip)) throw std::invalid_argument("sounds.csv has no clip '" + std::string(clip) + "'");
    SoundRow& row = Table().find(clip)->second;
    if (row.score) return *row.score;
    // The score is stored only when the whole row was read, so a malformed row throws again at the
    // next call.
    Within("sounds.csv: " + row.name, [&] { row.score = ReadScore(row); });
    return *row.score;
}

std::vector<std::string> Sounds::Names() {
    std::vector<std::string> names;
    for (const auto& [name, row] : Table()) names.push_back(name);
    return names;
}

void Sounds::Load(std::string_view csv) { AddRows(Table(), csv); }
