// Reads a record of assets/resources in the background, for those who must not hold up a frame.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/JsonValues.h"
#include "engine/io/Worker.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Routine.h"

namespace ResourcesAssetManager {

// A routine of `host`. It reports 0 in each frame and 1 at the end, then the record: none when there is no such file,
// or when it is no T. Either callback may be empty.
template <Record T>
Routine LoadAsset(Component* host, std::string name, std::function<void(double)> progressCallback,
                  std::function<void(std::optional<T>)> completeCallback) {
    const auto asset = std::make_shared<std::optional<T>>();
    const auto done = std::make_shared<bool>(false);
    Worker::Run(
        host, [asset, name] { *asset = TryFromJson<T>(Resources::Text(name).value_or("")); }, [done] { *done = true; });
    while (true) {
        if (progressCallback) progressCallback(*done ? 1 : 0);
        if (*done) break;
        co_await NextFrame;
    }
    if (completeCallback) completeCallback(std::move(*asset));
}

}  // namespace ResourcesAssetManager
