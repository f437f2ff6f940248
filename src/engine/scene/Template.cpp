#include "engine/scene/Template.h"

#include <algorithm>
#include <map>

#include "engine/canvas/Layout.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Elements.h"

static std::map<std::string_view, ComponentType>& Types() {
    static std::map<std::string_view, ComponentType> types;  // made by whichever class registers first
    return types;
}

bool Components::Register(std::string_view name, ComponentType type) {
    if (!Types().emplace(name, type).second) throw std::logic_error("two components are named " + std::string(name));
    return true;
}

const ComponentType* Components::Find(std::string_view name) {
    const auto found = Types().find(name);
    return found == Types().end() ? nullptr : &found->second;
}

namespace {

// One side of a rectangle: "120", "auto", "fill", "40%".
struct Extent {
    double length = 0, span = 0;
    bool fits = false;
};
using Extents = std::array<Extent, 2>;

void Parse(std::string_view text, Extent& extent) {
    extent = {};
    if (text == "auto") extent.fits = true;
    else if (text == "fill") extent.span = 1;
    else if (!text.ends_with('%')) ::Parse(text, extent.length);
    else {
        ::Parse(text.substr(0, text.size() - 1), extent.span);
        extent.span /= 100;
    }
}

void Parse(std::string_view text, Extents& extents) {
    const auto words = Split(text, ' ');
    if (words.empty() || words.size() > 2) throw std::invalid_argument("a width and a height expected");
    Parse(words.front(), extents[kX]);
    Parse(words.back(), extents[kY]);
}

// A node on its way from a blueprint.
class Draft {
public:
    Draft(const Blueprint& blueprint, const Element& element, Node& node)
        : blueprint(blueprint), element(element), node(node), fields(node, blueprint, &element.defaults) {}

    void AddComponents() {
        std::vector<Made> made;
        const std::string_view lists[] = {element.components, blueprint.Value("with"), blueprint.Value("is")};
        for (const std::string_view names : lists)
            for (const std::string_view name : Split(names, ' ')) Make(name, made);
        for (auto& [type, component] : made) {
            listed.emplace_back(type, component.get());
            node.Adopt(std::move(component), type->hooks);
        }
    }

    void FillFields() {
        for (const auto& [type, component] : listed) {
            fields.owner = component;
            type->fill(*component, fields);
        }
        fields.owner = nullptr;
    }

    void Place() {
        bool hidden = false;
        Vec2 scale{1, 1};
        fields("hidden, kept, at, scale, turn, mirrored", hidden, node.kept, node.position, scale, node.turn,
               node.mirrored);
        node.scale = {scale, 1};
        if (element.onCanvas || node.Parent()->box ||
            std::ranges::any_of(kBoxAttributes, [&](auto a) { return Own(a); }))
            PlaceOnCanvas();
        if (Own("panel")) AddPanelBehind();
        for (const char* known : {"name", "is", "with", "slot"}) fields.Attribute(known);
        fields.RefuseUnread();
        startsActive = !hidden;
    }

    void Finish() {
        try {
            for (size_t i = 0; i < node.components.size(); i++) node.components[i]->TemplateFilled();
        } catch (const std::exception& error) {
            throw blueprint.Error(error.what());
        }
    }

    void Activate() { node.SetActive(startsActive); }

private:
    using Made = std::pair<const ComponentType*, std::unique_ptr<Component>>;
    static constexpr std::string_view kBoxAttributes[] = {"size", "width", "height", "anchor", "panel"};

    // A subclass takes the place of the nearest of its bases.
    void Make(std::string_view name, std::vector<Made>& made) const {
        const ComponentType* type = Components::Find(name);
        if (!type) throw blueprint.Error("no component is named " + std::string(name));
        Made added{type, type->make()};
        const auto base = std::find_if(made.rbegin(), made.rend(),
                                       [&](const Made& other) { return other.first->includes(*added.second); });
        if (base != made.rend()) *base = std::move(added);
        else made.push_back(std::move(added));
    }

    // Given, and not taken by a component for itself.
    bool Own(std::string_view attribute) const { return blueprint.Find(attribute) && !fields.WasRead(attribute); }

    void AddPanelBehind() {
        fields.Fill("panel", node.Add<Panel>()->style);
        std::ranges::rotate(node.components, node.components.end() - 1);
    }

    Extents ReadExtents(bool fills, bool flows) {
        std::string_view usual = element.size;
        if (usual == "room") usual = flows && !node.Parent()->Get<LayoutGroup>() ? "fill" : "auto";
        Extents extents;
        Parse(fills ? "fill" : usual, extents);
        if (Own("size")) fields.Fill("size", extents);
        if (Own("width")) fields.Fill("width", extents[kX]);
        if (Own("height")) fields.Fill("height", extents[kY]);
        return extents;
    }

    void PlaceOnCanvas() {
        Box& box = *(node.box = std::make_unique<Box>());
        const std::string* anchorText = fields.Attribute("anchor");
        const bool fills = anchorText && *anchorText == "fill";
        Spot anchor{{0.5, 0.5}};
        if (!fills) fields.Fill("anchor", anchor);
        Spot pivot = anchor;
        fields("pivot, margin, grow, clip", pivot, box.margin, box.grow, box.clips);
        box.pivot = pivot;
        box.flows = !anchorText;

        const Extents extents = ReadExtents(fills, box.flows);
        Vec2 inset;
        for (const int axis : {kX, kY}) {
            const auto& [length, span, fits] = extents[size_t(axis)];
            box.anchorMin[axis] = anchor[axis] * (1 - span);
            box.anchorMax[axis] = box.anchorMin[axis] + span;
            box.size[axis] = span > 0 ? -box.margin.Sum(axis) : length;
            box.fits[size_t(axis)] = fits;
            const double side = span > 0 ? pivot[axis] : anchor[axis];
            inset[axis] = box.margin.Low(axis) * (1 - side) - box.margin.High(axis) * side;
        }
        node.position += inset;
    }

    const Blueprint& blueprint;
    const Element& element;
    Node& node;
    SceneFields fields;
    std::vector<std::pair<const ComponentType*, Component*>> listed;
    bool startsActive = true;
};

// Elements that are no nodes are left to the fields of the components.
void AddDrafts(const Blueprint& blueprint, const Element& element, Node& node, std::vector<Draft>& drafts) {
    node.blueprint = &blueprint;
    node.ownNames = blueprint.Find("is") != nullptr;
    drafts.emplace_back(blueprint, element, node).AddComponents();
    for (const Blueprint& child : blueprint.children)
        if (const Element* kind = Element::Find(child.element))
            AddDrafts(child, *kind, *node.AddChild(std::string(child.Value("name"))), drafts);
}

}  // namespace

Node* BuildTemplate(const Blueprint& blueprint, Node& parent) {
    const Element* element = Element::Find(blueprint.element);
    if (!element) throw blueprint.Error("there is no such element");
    Node* root = parent.AddChild(std::string(blueprint.Value("name")));
    try {
        std::vector<Draft> drafts;  // parents before their children
        AddDrafts(blueprint, *element, *root, drafts);
        for (Draft& draft : drafts) draft.FillFields();
        for (Draft& draft : drafts) draft.Place();
        for (size_t i = 1; i < drafts.size(); i++) drafts[i].Activate();
        for (size_t i = drafts.size(); i-- > 0;) drafts[i].Finish();
    } catch (...) {
        root->Destroy();
        throw;
    }
    return root;
}

Node* Clone(const Node* pattern, Node* parent) {
    if (!pattern->blueprint) throw std::logic_error(pattern->name + " was not built from a template");
    return BuildTemplate(*pattern->blueprint, parent ? *parent : *pattern->Parent());
}

std::vector<Node*> ShowCells(Node* cell, size_t count) {
    std::vector<Node*> cells;
    for (const auto& sibling : cell->Parent()->children)
        if (sibling->blueprint == cell->blueprint) cells.push_back(sibling.get());
    while (cells.size() < count) {
        const int next = cells.back()->Index() + 1;
        cells.emplace_back(Clone(cell))->SetIndex(next);
    }
    for (size_t i = 0; i < cells.size(); i++) cells[i]->SetActive(i < count);
    cells.resize(count);
    return cells;
}
