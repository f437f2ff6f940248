/*
 * Draws the controls of a screen and turns touches and keys into changes of their state. Styles
 * are looked up in the theme by name at each drawing, so a changed style name or field shows
 * without further calls. Touch handlers such as Pressed, Dragged and Clicked first change the
 * state and then raise the notices, so that listeners find the new values. RoomWanted tells the
 * layout how much space the contents need, reckoned with the same paddings that Draw uses.
 */
#include "engine/canvas/Widgets.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/TextLayout.h"
#include "engine/canvas/TouchArea.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"

COMPONENT(Text)
COMPONENT(Image)
COMPONENT(Panel)
COMPONENT(Blocker)
COMPONENT(Button)
COMPONENT(Slider)
COMPONENT(CheckBox)
COMPONENT(TextInput)
COMPONENT(DropDown)
COMPONENT(Stick)

static constexpr double kShrinksTo = 0.55;  // of a text's size, when it has too little room
static constexpr double kWrapsBelow = 0.7;  // a label that would shrink further takes a second line
static constexpr double kPadding = 14, kIconGap = 8;
static constexpr double kCursorHeight = 1.2;  // of the letters'

// Insets are listed left, right, top, bottom. As y grows upwards, it is the bottom one that moves
// the origin.
static Rect Inside(Rect area, const Insets& insets) {
    return {area.x + insets.left, area.y + insets.bottom, area.width - insets.Sum(kX), area.height - insets.Sum(kY)};
}

// The largest rectangle of these proportions in the middle of the area.
static Rect Fitted(Vec2 shape, Rect area) {
    // A shape without size would divide by zero below. Otherwise the tighter side decides: 100 x
    // 50 in 60 x 60 is scaled by min(0.6, 1.2) and becomes 60 x 30.
    if (shape.x <= 0 || shape.y <= 0) return area;
    return Rect::Around(area.Center(), shape * std::min(area.width / shape.x, area.height / shape.y));
}

// Gives a style a lower limit when it names none: size 26 may go down to 14.3. The limit is raised
// to TextLayout::kSmallest, but the outer min comes last, so that a text already smaller than that
// is not enlarged.
static TextStyle Shrinking(TextStyle style) {
    if (style.smallest <= 0) style.smallest = style.size * kShrinksTo;
    style.smallest = std::min(std::max(style.smallest, TextLayout::kSmallest), style.size);
    return style;
}

static TextStyle LeftAligned(std::string_view name) {
    TextStyle style = Shrinking(Theme::Text(name));
    style.align = Align::Left;
    return style;
}

static void PlayClick(std::string_view clip = "sfx_click") {
    if (clickSound && !clip.empty()) clickSound(clip);
}

// ---- Texts and pictures

Vec2 TextSize::Of(const std::string& text, const TextStyle& style, double width) const {
    // Remembers one measurement. Button asks with the unshrunk theme style both in RoomWanted and
    // in Draw, so the two share it; asking with differing sizes in turn would measure anew each
    // time.
    if (text.empty()) return {};
    if (text == lastText && style.size == lastSize && style.bold == lastBold && width == lastWidth) return measured;
    lastText = text;
    lastSize = style.size;
    lastBold = style.bold;
    lastWidth = width;
    return measured = TextLayout::Measure(text, style, width);
}

TextStyle Text::Style() const {
    TextStyle own = Theme::Text(style);
    if (fontSize > 0) own.size = fontSize;
    // The spot runs from 0 to 1 with y upwards, so y = 1 is the top, which `vertical` calls Left.
    if (align) {
        own.align = align->x < 0.5 ? Align::Left : align->x > 0.5 ? Align::Right : Align::Center;
        own.vertical = align->y > 0.5 ? Align::Left : align->y < 0.5 ? Align::Right : Align::Center;
    }
    // A box that takes its width from the text cannot wrap it as well: the width would depend on
    // the lines, and the lines on the width.
    own.wrap = (own.wrap || wrap) && !(node->box && node->box->Fits(kX));
    // Comes last, since the lower limit is a share of the size that `fontSize` may just have
    // changed.
    return Shrinking(own);
}

Vec2 Text::Preferred() const { return SizeIn(Style()); }

// The width is at least 1 because 0 tells Measure not to wrap, which would give a node without
// width one long line.
Vec2 Text::SizeIn(const TextStyle& own) const {
    return size.Of(text, own, own.wrap ? std::max(node->Size().x, 1.0) : 0);
}

// A wrapping text asks for no width and takes what it gets. Its height follows from the node's
// present width, so the width has to be settled first.
double Text::RoomWanted(int axis) const {
    const TextStyle own = Style();
    return axis == kX && own.wrap ? 0 : SizeIn(own)[axis];
}

void Text::Draw(Painter& painter) {
    if (!text.empty()) painter.Letters(text, Style(), node->Area(), color);
}

void Image::Draw(Painter& painter) {
    if (!sprite || fill <= 0) return;
    // Normal is not written, so that a look the painter already has stays in force.
    if (look != Look::Normal) painter.look = look;
    const Rect to = keepShape ? Fitted(sprite.Size(), node->Area()) : node->Area();
    if (fill >= 1) painter.Picture(sprite, to, color);
    else painter.PicturePart(sprite, to, fill, clockwise, color);
}

void Panel::Draw(Painter& painter) {
    if (const Rect area = node->Area(); area.width > 0 && area.height > 0)
        painter.Panel(Theme::Panel(style), area, color);
}

void Blocker::Draw(Painter& painter) {
    if (color.a > 0) painter.Fill(node->Area(), color);
}

// ---- Buttons

const ButtonStyle& Button::Style() const { return Theme::Button(style); }

void Button::Click() {
    if (interactable) onClick();
}

// Shrinks the drawing alone. TouchArea stretches the area of a held control by 1.06, just above 1
// / 0.95 = 1.053; a stronger squash here needs a larger stretch there, or a finger at the edge
// would slip off.
void Button::SetHeld(bool now) {
    held = now;
    node->drawnScale = held ? 0.95 : 1;
}

void Button::Pressed(Vec2) {
    if (!interactable) return;
    SetHeld(true);
    onPress();
}

// Sliding off and lifting the finger both end here; the check on `held` keeps onRelease from being
// raised twice. Lost() skips this method, so a touch taken away ends without that notice.
void Button::LetGo() {
    if (!held) return;
    SetHeld(false);
    onRelease();
}

// The sound belongs to real taps: Click(), called from code, raises onClick without it.
void Button::Clicked(Vec2) {
    if (interactable && !silent) PlayClick(Style().sound);
    Click();
}

// An icon alone gets a square of 64. A text of 100 with an icon wants 100 + 44 + 56 = 200; a text
// of 60 alone would need 116 and gets the least width, 140.
double Button::RoomWanted(int axis) const {
    constexpr double kHeight = TouchArea::kSmallest, kNarrowest = 140, kIcon = 36;
    if (text.empty() && !icon) return 0;
    if (axis == kY || text.empty()) return kHeight;
    return std::max(label.Of(text, Style().text).x + (icon ? kIcon + kIconGap : 0) + 4 * kPadding, kNarrowest);
}

void Button::Draw(Painter& painter) {
    const ButtonStyle& own = Style();
    const PanelStyle& panel = !interactable ? own.disabled : held ? own.pressed : own.normal;
    painter.Panel(panel, node->Area(), color);
    // Follows the panel, which has a style of its own for this state: only what is painted from
    // here on turns grey and pale.
    if (!interactable) {
        painter.look = Look::Grey;
        painter.tint = painter.tint * Color().WithAlpha(0.6);
    }

    // Leaves out the lip, so that icon and text sit in the middle of the key's face and move down
    // with it when a pressed style has a lower lip.
    Rect face = Inside(node->Area(), {0, 0, 0, panel.lip});
    if (text.empty()) {
        const Rect middle = Rect::Around(face.Center(), Vec2(face.width, face.height) * 0.62);
        if (icon) painter.Picture(icon, Fitted(icon.Size(), middle));
        return;
    }
    const double side = std::min(kPadding, face.width / 10);
    face = Inside(face, {side, side, 0, 0});
    if (icon) {
        const double iconSide = std::min(face.height * 0.65, 44.0);
        // Half of what icon, gap and text leave over, so that they are centred as one group. With
        // a face of 200, an icon of 44 and a text of 100 it is (200 - 44 - 8 - 100) / 2 = 24.
        const double spare = std::max(face.width - iconSide - kIconGap - label.Of(text, own.text).x, 0.0) / 2;
        painter.Picture(icon, Fitted(icon.Size(), {face.x + spare, face.y, iconSide, face.height}));
        face = Inside(face, {spare + iconSide + kIconGap, 0, 0, 0});
        // Takes the same space off the right, less one unit: in the example 124 - 23 = 101 remain
        // for a text of 100, so that rounding does not make it shrink or wrap.
        face.width -= std::max(spare - 1, 0.0);
    }
    TextStyle letters = Shrinking(own.text);
    // The size at which one line is given up. A text 300 wide at size 20, whose limit is not above
    // 14, is 210 wide at 14: a face of 220 keeps it on one line and lets it shrink, a face of 200
    // wraps it at size 14.
    const double wrappedSize = std::max(letters.size * kWrapsBelow, letters.smallest);
    letters.wrap = label.Of(text, own.text).x * wrappedSize / letters.size > face.width;
    if (letters.wrap) letters.size = wrappedSize;
    if (!interactable) letters.outline = Theme::Text("button").outline;
    painter.Letters(text, letters, face);
}

// ---- Sliders and check boxes

double Slider::Share() const { return most > least ? std::clamp((value - least) / (most - least), 0.0, 1.0) : 0; }

// Raises no notice; Dragged does that itself. A NaN also ends at `least`, since its comparison is
// false.
void Slider::SetValue(double to) {
    value = to > least ? std::min(to, most) : least;  // also for 0 of 0
    MoveParts();
}

// Runs at every arrangement of the children as well, so changed limits show without SetValue. Both
// nodes need a box, as it is their anchors that move.
void Slider::MoveParts() {
    if (fill) {
        fill->box->anchorMin.x = 0;
        fill->box->anchorMax.x = Share();
        // A box that fits its contents would take its width from them and not from the anchors.
        fill->box->fits[kX] = false;
    }
    if (handle) handle->box->anchorMin.x = handle->box->anchorMax.x = Share();
}

// On an area 200 wide that begins at -100, a finger at 50 gives 150 / 200 of the range. The
// comparison comes after the clamping, so dragging on beyond an end raises no more notices.
void Slider::Dragged(Vec2 screen) {
    const Rect area = node->Area();
    const double before = value;
    SetValue(least + (most - least) * (Input::Within(*node, screen).x - area.x) / area.width);
    if (value != before) onChange(value);
}

void Slider::Draw(Painter& painter) {
    if (fill) return;
    constexpr double kGroove = 16;  // a control is higher than it looks, for the finger's sake
    const Rect area = node->Area();
    const Rect track = interactable ? Rect::Around(area.Center(), {area.width, std::min(area.height, kGroove)}) : area;
    painter.Panel(Theme::Panel("gauge"), track);
    Rect within = track.Grown(-std::min(2.5, track.height / 6));
    if (Share() > 0 && bar) {
        painter.PicturePart(bar, within, Share(), false);
    } else if (Share() > 0) {
        // At least as wide as high, so that the rounded ends keep their shape, yet never wider
        // than the groove: 2% of 195 would be 3.9 and becomes 11 in a bar 11 high.
        within.width = std::max(within.width * Share(), std::min(within.height, within.width));
        painter.Panel(Theme::Panel("gaugeFill"), within, color == Color() ? Theme::Colour("ember") : color);
    }
    if (interactable && !handle)
        painter.Panel(Theme::Panel("knob"), Rect::Around({area.x + area.width * Share(), area.Center().y}, {32, 32}));
}

static constexpr double kCheckBox = 40;

void CheckBox::Clicked(Vec2) {
    PlayClick();
    on = !on;
    onChange(on);
}

// The extra unit keeps rounding from shrinking the text: one of 100 wants 40 + 14 + 100 + 1 = 155.
double CheckBox::RoomWanted(int axis) const {
    return axis == kY || text.empty() ? kCheckBox : kCheckBox + kPadding + label.Of(text, Theme::Text("normal")).x + 1;
}

void CheckBox::Draw(Painter& painter) {
    const Rect area = node->Area();
    const Rect square = Rect::Around({area.x + kCheckBox / 2, area.Center().y}, {kCheckBox, kCheckBox});
    painter.Panel(Theme::Panel(on ? "inputFocused" : "checkBox"), square);
    if (on) painter.Picture(Sprite("check"), square.Grown(-6), Theme::Colour("gold"));
    painter.Letters(text, LeftAligned("normal"), Inside(area, {kCheckBox + kPadding, 0, 0, 0}), color);
}

// ---- Text inputs

static void DropLastLetter(std::string& text) {
    while (!text.empty() && !BeginsLetter(text.back())) text.pop_back();
    // The loop has removed the later bytes of a letter; its first byte still has to go.
    if (!text.empty()) text.pop_back();
}

// Steps back before it looks, so it moves at least one letter even from the start of one. At 0 it
// stays.
static size_t LetterBefore(std::string_view text, size_t at) {
    while (at > 0 && !BeginsLetter(text[--at])) {
    }
    return at;
}

// The counterpart of LetterBefore; at the end of the text it stays there.
static size_t LetterAfter(std::string_view text, size_t at) {
    while (at < text.size() && ++at < text.size() && !BeginsLetter(text[at])) {
    }
    return at;
}

void TextInput::Focus() {
    Input::focused = this;
    behind = 0;
    selected = false;
}

// Whoever sets the text may have left the cursor within a letter.
size_t TextInput::Cursor() const {
    // Counted from the end, so the cursor keeps its place when text before it changes. The min
    // keeps the unsigned subtraction from wrapping round when the text has become shorter than
    // `behind`.
    size_t at = text.size() - std::min(behind, text.size());
    while (at < text.size() && !BeginsLetter(text[at])) at++;
    return at;
}

void TextInput::Type(std::string_view letters) {
    if (letters.empty()) return;  // as from an empty clipboard: what is selected stays
    // The text is split at the cursor: `text` keeps the beginning, which the letters change, and
    // `rest` waits to be put back. With a selection both are empty.
    const std::string before = text, rest = selected ? "" : text.substr(Cursor());
    text.resize(selected ? 0 : Cursor());
    // Emptying the selection was already the work of the first "\b"; further ones find nothing to
    // delete.
    if (std::exchange(selected, false) && letters.starts_with('\b')) letters.remove_prefix(1);
    for (const char byte : letters) {
        // Other control characters, such as line breaks, are dropped. Without the cast, bytes
        // above 127 would be negative where char is signed, and letters of several bytes would be
        // lost.
        if (byte == '\b') DropLastLetter(text);
        else if (uint8_t(byte) >= ' ') text += byte;
    }
    // What is too much goes from before the cursor, never from behind it: with a limit of 5, "xyz"
    // typed after "ab" in "abcd" gives "abxcd".
    if (longest > 0)
        for (auto count = std::ranges::count_if(text + rest, BeginsLetter); count > longest; count--)
            DropLastLetter(text);
    text += rest;
    behind = rest.size();
    // Passes a copy, so that a listener may set `text` without changing the argument it is
    // reading. Typing against the limit leaves the text as it was and raises nothing.
    if (text != before) onChange(std::string(text));
}

void TextInput::Edit(EditKey key) {
    // Any key ends the selection except the one that makes it. Left then goes to the beginning of
    // the text and Right to its end.
    const bool all = std::exchange(selected, key == EditKey::SelectAll);
    const size_t at = Cursor(), end = text.size();
    switch (key) {
        case EditKey::Left:
            behind = end - (all ? 0 : LetterBefore(text, at));
            return;
        case EditKey::Right:
            behind = end - (all ? end : LetterAfter(text, at));
            return;
        case EditKey::Home:
            behind = end;
            return;
        case EditKey::End:
        case EditKey::SelectAll:
            behind = 0;
            return;
        case EditKey::Delete:
            break;
    }
    // Restored for Type, which deletes the whole text when it is selected.
    selected = all;
    if (!all && at == end) return;
    // Steps over the next letter and deletes backwards, so that Type does the cutting and raises
    // the notice. In "abc" with the cursor after "a", `behind` goes from 2 to 1 and "b"
    // disappears.
    behind = end - LetterAfter(text, at);
    Type("\b");
}

void TextInput::Clicked(Vec2 screen) {
    Focus();
    const double x = Input::Within(*node, screen).x - Line().x;
    const auto misses = [&](size_t bytes) { return std::abs(Reach(bytes) - x); };
    // The end of the text is a candidate, too; the loop then tries the beginning of each letter,
    // so the cursor cannot land within one.
    size_t nearest = text.size();
    for (size_t at = 0; at < text.size(); at++)
        if (BeginsLetter(text[at]) && misses(at) < misses(nearest)) nearest = at;
    behind = text.size() - nearest;
}

Rect TextInput::Line() const { return Inside(node->Area(), {kPadding, kPadding, 0, 0}); }

// A long text is drawn smaller.
double TextInput::Reach(size_t bytes) const {
    // Reckons with the shrinking in Draw: a text of 400 in a line of 200 is drawn at half size, so
    // a beginning measured as 100 reaches to 50. Cursor, selection and taps all rely on this.
    const TextStyle style = LeftAligned("normal");
    const double whole = TextLayout::Measure(text, style).x;
    if (bytes == 0 || whole <= 0) return 0;
    return TextLayout::Measure(text.substr(0, bytes), style).x * std::min(Line().width / whole, 1.0);
}

void TextInput::Draw(Painter& painter) {
    painter.Panel(Theme::Panel(Focused() ? "inputFocused" : "input"), node->Area());
    const Rect line = Line();
    const TextStyle style = LeftAligned(text.empty() ? "hint" : "normal");
    painter.PushClip(line);
    if (Focused() && selected)
        painter.Fill(Rect::Around({line.x + Reach(text.size()) / 2, line.Center().y},
                                  {Reach(text.size()), style.size * kCursorHeight}),
                     Theme::Colour("plum"));
    painter.Letters(text.empty() ? hint : text, style, line);
    painter.PopClip();
    // The cursor blinks in real time, shown for 0.55 of each second. Its middle lies one unit
    // further on, so that its two units start where the letters end.
    if (!Focused() || selected || std::fmod(Clock::real, 1) > 0.55) return;
    painter.Fill(Rect::Around({line.x + Reach(Cursor()) + 1, line.Center().y}, {2, style.size * kCursorHeight}),
                 Theme::Colour("gold"));
}

// ---- Drop-downs

const DropDownOption* DropDown::Chosen() const {
    return index >= 0 && index < int(options.size()) ? &options[size_t(index)] : nullptr;
}

void DropDown::Clicked(Vec2) {
    PlayClick();
    if (!options.empty()) Open();
}

// Closes an earlier menu first. The new one hangs below the scene's root and not below this node,
// so it has to be closed by Hidden() when the control disappears.
void DropDown::Open() {
    Close();
    menu = Resources::Build("engine/DropDownMenu", Scenes::Root());
    // A touch beside the options lands on the blocker and closes the menu.
    menu->Get<Blocker>()->onClick += ForThisLife(this, [this] { Close(); });
    const std::vector<Button*> buttons = ShowCells(menu->Find("option")->Get<Button>(), options.size());
    for (int i = 0; i < int(buttons.size()); i++) {
        Button& button = *buttons[size_t(i)];
        button.text = options[size_t(i)].text;
        button.icon = options[size_t(i)].sprite;
        if (i == index) button.style = "tabSelected";
        button.onClick += ForThisLife(this, [this, i] { Choose(i); });
    }

    const Rect own = node->Bounds();
    const double below = own.y, above = Screen::CanvasSize().y - own.y - own.height;
    Node& sheet = *menu->Find("sheet");
    // The new cells have no sizes until they are laid out, and the height wanted is read right
    // after this.
    LayoutNow(sheet);
    const double wanted = sheet.Find("options")->Size().y;
    // Opens down when the room below suffices or is no less than that above. For 300 wanted, 200
    // below and 500 above it opens upwards; with 150 above it opens down, cut to 200 - 8 = 192.
    const bool opensDown = below >= std::min(wanted, above);
    sheet.SetSize({own.width, std::min(wanted, (opensDown ? below : above) - kIconGap)});
    sheet.position = {own.x, opensDown ? own.y - sheet.Size().y : own.y + own.height};
    menu->SetActive(true);
}

void DropDown::Close() {
    if (menu) menu->Destroy();
}

void DropDown::Choose(int option) {
    Close();
    // The index changes before the notice, and choosing the present option again raises none.
    if (std::exchange(index, option) != option) onChange(option);
}

void DropDown::Draw(Painter& painter) {
    constexpr double kArrow = 20;
    painter.Panel(Theme::Panel(menu ? "inputFocused" : "input"), node->Area(), color);
    // The right inset keeps the arrow's place free, so that a long text cannot run beneath it.
    Rect line = Inside(node->Area(), {kPadding, kPadding + kArrow + kIconGap, kIconGap, kIconGap});
    const Vec2 arrow{line.x + line.width + kIconGap + kArrow / 2, line.Center().y};
    painter.Picture(Sprite("arrow_down"), Rect::Around(arrow, {kArrow, kArrow}), Theme::Colour("gold"));
    const DropDownOption* chosen = Chosen();
    if (!chosen) return;
    if (chosen->sprite) {
        painter.Picture(chosen->sprite, Fitted(chosen->sprite.Size(), {line.x, line.y, line.height, line.height}));
        line = Inside(line, {line.height + kIconGap, 0, 0, 0});
    }
    painter.Letters(chosen->text, LeftAligned("normal"), line);
}

// ---- Sticks

Vec2 Stick::Direction() const { return held ? direction : keys && !locked ? Input::Axis() : Vec2(); }

// In the node's own coordinates, like the finger's place in Follow; the background's middle has to
// be led back into them.
Vec2 Stick::Middle() const {
    if (!background) return node->Area().Center() + shift;
    return node->World().Inverse()(background->Bounds().Center());
}

// `shift` sums up all moves, which lets Lost() take them back at once.
void Stick::MoveMiddle(Vec2 by) {
    shift += by;
    if (background) background->position += by;
}

// Measured in shares of the reach: 30 units of 60 give 0.5, and beyond the rim the length stays 1.
// The dead zone is cut off and not stretched: at 0.2, a length of 0.21 comes out as 0.21. The tiny
// addend makes a finger at the very middle count as none.
void Stick::Follow(Vec2 screen) {
    const Vec2 way = (Input::Within(*node, screen) - Middle()) / reach;
    direction = way.Length() <= deadZone + 1e-6 ? Vec2() : way.Length() > 1 ? way.Unit() : way;
}

void Stick::Pressed(Vec2 screen) {
    if (locked) return;
    held = true;
    // Before Follow, so that a floating stick starts at zero wherever the finger lands.
    if (floating) MoveMiddle(Input::Within(*node, screen) - Middle());
    Follow(screen);
    onPress();
}

void Stick::Dragged(Vec2 screen) {
    if (!held) return;
    Follow(screen);
    onDrag();
}

void Stick::Released(Vec2) {
    // Told while `held` is still true, so that listeners can read the last direction. A stick
    // locked in the meantime lets go without the notice.
    if (held && !locked) onRelease();
    // Named with its class, so this runs even where a subclass overrides Lost().
    Stick::Lost();
}

void Stick::Lost() {
    held = false;
    MoveMiddle(-shift);
}

void Stick::ArrangeChildren(int axis) {
    if (axis != kY || !handle) return;
    const Transform world = node->World();
    // Subtracting the origin leaves a mere offset, turned and scaled with the node but not moved
    // by its place.
    const Vec2 fromMiddle = world(Direction() * reach) - world.at;
    handle->SetWorldPosition((background ? background->Bounds().Center() : world(Middle())) + fromMiddle);
}

void Stick::Draw(Painter& painter) {
    if (handle || background) return;
    // Pale while idle, but at full strength when keys steer it, too.
    const Color shade = held || Direction() != Vec2() ? color : color * Color().WithAlpha(0.6);
    painter.Picture(Sprite("stick_base"), Rect::Around(Middle(), Vec2(reach, reach) * 2.6), shade);
    painter.Picture(Sprite("stick_knob"), Rect::Around(Middle() + Direction() * reach, Vec2(reach, reach) * 1.2),
                    shade);
}
