#include "engine/Puppet.h"

#include "engine/Template.h"

COMPONENT(Puppet)

void Puppet::SetData(std::string_view name) {
    puppet = name;
    data = nullptr;
}
const std::string& Puppet::DataName() const { return puppet; }
void Puppet::Play(std::string_view name, bool again) {
    clip = name;
    loop = again;
    at = 0;
    pass++;
}
void Puppet::Stop() { clip.clear(); }
double Puppet::Length(std::string_view) const { return 0; }
void Puppet::SetSkins(std::vector<std::string> names) { skins = std::move(names); }
void Puppet::Created() {}
void Puppet::EveryFrame() {}
void Puppet::Draw(Painter&) {}
