#include "engine/base/Ref.h"

EmptyRef::EmptyRef(const std::type_info& type) : std::runtime_error("empty Ref<" + TypeName(type) + ">") {}

Mortal::Mortal() : alive(std::make_shared<char>()) {}
Mortal::~Mortal() = default;
void Mortal::EndLife() { alive.reset(); }
