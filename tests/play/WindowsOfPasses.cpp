// The panels of the passes and of VIP.
#include "Windows.h"

namespace {

const Views views{
    {"PopupSeasonPass_Info", [] { Script::Run("open PopupSeasonPass\nrun 1\ntap buttonInfo"); }, View::kNewRecord},
    {"StagePass_Info", [] { Script::Run("open StagePass\nrun 1\ntap buttonInfo"); }, View::kNewRecord},
    {"PopupVip_Info", [] { Script::Run("open PopupVip\nrun 1\ntap buttonInfo"); }, View::kNewRecord},
};

}  // namespace
