// The scenes of the game that are no levels, as their files in content/scenes are called.
#pragma once

namespace SceneNames
{
constexpr const char* Application = "Application"; // there from the first frame to the last
constexpr const char* Init = "Init";
constexpr const char* GameCommon = "GameCommon";
constexpr const char* Intro = "Intro";
constexpr const char* SamplePopups = "SamplePopups";     // buttons that open them, for who builds them
constexpr const char* GameplayCommon = "GameplayCommon"; // what all levels share
} // namespace SceneNames
