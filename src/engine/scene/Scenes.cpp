#include "engine/base/Faults.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Tween.h"

static std::string wanted;  // to be built
static Node* next = nullptr;
static bool changing = false;

static Node& NewRoot(const char* name, bool active) {
    Node& root = *new Node(name);  // outlives everything that might still point at it
    root.SetActive(active);
    return root;
}

Node& Scenes::Root() {
    static Node& root = NewRoot("stage", true);
    return root;
}

static Node& Backstage() {
    static Node& root = NewRoot("backstage", false);
    return root;
}

void Scenes::Prepare(const std::string& name) {
    if (next) next->Destroy();
    next = nullptr;
    wanted = name;
    changing = false;
}

void Scenes::Activate() { changing = true; }

void Scenes::Load(const std::string& name) {
    Prepare(name);
    Activate();
}

double Scenes::Progress() { return next ? 1 : 0; }

void Scenes::KeepAcrossScenes(Node* node) { node->kept = true; }

static void MoveKept(Node& from) {
    for (size_t i = 0; i < from.children.size();) {
        if (from.children[i]->kept) from.children[i]->SetParent(&Scenes::Root());
        else MoveKept(*from.children[i++]);
    }
}

static void EndScene() {
    std::vector<Ref<Node>> old;
    for (const auto& child : Scenes::Root().children)
        if (!child->kept) old.push_back(child.get());
    for (const auto& scene : old) MoveKept(*scene);
    for (const auto& scene : old)
        if (scene) scene->Destroy();
    Tweens::Clear();
}

void Scenes::RunFrame() {
    if (!wanted.empty()) {
        const std::string name = std::exchange(wanted, "");
        Faults::Guard("scene " + name, [&] { next = Resources::Build("scenes/" + name, Backstage()); });
    }
    if (!next || !changing) return;
    EndScene();
    Node* scene = std::exchange(next, nullptr);
    changing = false;
    scene->SetParent(&Root());
    scene->SetActive(true);
}
