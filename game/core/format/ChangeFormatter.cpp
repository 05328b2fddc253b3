#include "game/core/format/ChangeFormatter.hpp"

std::string FormatChange(const std::string& now, const std::string& next)
{
    return next.empty() || next == now ? now : now + " <sprite=\"icon-arrow-right\" index=0> " + next;
}
