#include "core/PlayerName.h"

#include "engine/canvas/Theme.h"

// No '<' stays: it could join the rest of the name, or the text around it, into a new tag.
std::string Utils::ShownName(std::string_view name) {
    std::string shown;
    for (const char c : TextLayout::WithoutTags(name)) {
        if (c == '<') shown += "‹";
        else shown += static_cast<unsigned char>(c) < ' ' ? ' ' : c;
    }
    return shown;
}
