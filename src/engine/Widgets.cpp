#include "engine/Widgets.h"

#include "engine/Template.h"

COMPONENT(Canvas)
COMPONENT(Group)
COMPONENT(Text)
COMPONENT(Image)
COMPONENT(Blocker)
COMPONENT(Button)
COMPONENT(Slider)
COMPONENT(CheckBox)
COMPONENT(TextInput)
COMPONENT(DropDown)
COMPONENT(ScrollView)
COMPONENT(RecyclingList)
COMPONENT(Stick)

Canvas::Canvas() = default;
Canvas::~Canvas() = default;
std::vector<Canvas*> Canvas::Roots() { return {}; }
void Canvas::Draw(Painter&) const {}

Vec2 Text::Preferred() const { return TextLayout::Measure(text, Style()); }
TextStyle Text::Style() const { return Theme::Text(style); }
void Text::Draw(Painter&) {}
void Text::Created() {}

void Image::UseNativeSize() {}
void Image::Draw(Painter&) {}

void Button::Click() {
    if (interactable) onClick();
}
void Button::Pressed(Vec2) { held = true; }
void Button::Left(Vec2) { held = false; }
void Button::Released(Vec2) { held = false; }
void Button::Clicked(Vec2) { Click(); }
void Button::Created() {}

void Slider::SetValue(double to) { value = to; }
Node* Slider::Handle() const { return nullptr; }
void Slider::Pressed(Vec2) {}
void Slider::Dragged(Vec2) {}

void CheckBox::Clicked(Vec2) { onChange(on = !on); }

void TextInput::Focus() {}
bool TextInput::Focused() const { return false; }
void TextInput::Type(std::string_view letters) { text += letters; }
void TextInput::Clicked(Vec2) {}

void DropDown::SetIndex(int to) { index = to; }
void DropDown::Clicked(Vec2) {}

Node* ScrollView::Content() const { return node->children.at(0).get(); }
Vec2 ScrollView::Position() const { return {0, 1}; }
void ScrollView::SetPosition(Vec2) {}
void ScrollView::Center(const Node&, double) {}
void ScrollView::Pressed(Vec2) {}
void ScrollView::Dragged(Vec2) {}
void ScrollView::Released(Vec2) {}
void ScrollView::AfterFrame() {}

void RecyclingList::Reload() {}
void RecyclingList::Refresh() {}
void RecyclingList::ShowItem(int, double) {}
Node* RecyclingList::Cell(int) const { return nullptr; }
std::vector<Node*> RecyclingList::Cells() const { return {}; }
void RecyclingList::Created() {}
void RecyclingList::AfterFrame() {}

void Stick::Pressed(Vec2) {}
void Stick::Dragged(Vec2) {}
void Stick::Released(Vec2) {}

void LanguageChanged() {}
std::string TextOf(const Node&) { return {}; }
