#include "game/debug/BugReport.hpp"

#include "engine/app/Engine.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Device.hpp"
#include "engine/platform/Files.hpp"
#include "engine/render/ShaderProgram.hpp"
#include "game/contracts/IPlayerRecord.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/debug/menu/CheatMenuUI.hpp"

namespace
{
constexpr int LargePicture = 2048, SmallPicture = 512;

// At most so many pixels wide and high.
Bitmap Shrunk(const Bitmap& picture, int most)
{
    const int step = (std::max(picture.width, picture.height) + most - 1) / most;
    if (step <= 1)
        return picture;
    Bitmap small(picture.width / step, picture.height / step);
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x)
            small.At(x, y) = picture.At(x * step, y * step);
    return small;
}

Failure Write(const std::filesystem::path& folder, const Bitmap& picture, const std::string& text,
              const std::string& record, const std::filesystem::path& crash)
{
    // What the last crash left goes along.
    if (const FileRead notes = Files::Read(crash); notes.IsFound())
        if (Failure failure = Files::Replace(folder / "crash.txt", notes.content))
            return failure;
    if (Failure failure = Files::Replace(folder / "report.txt", text))
        return failure;
    if (Failure failure = Files::Replace(folder / "PlayerData.dat", record))
        return failure;
    if (!SavePng(Shrunk(picture, LargePicture), folder / "picture.png") ||
        !SavePng(Shrunk(picture, SmallPicture), folder / "small.png"))
        return "the pictures could not be written";
    return {};
}
} // namespace

bool BugReport::Make(std::string summary)
{
    if (std::exchange(_isUnderWay, true))
        return false;
    std::string name = _time->GetCurrentDateTimeUtc().Truncated(TimeSpan::FromSeconds(1)).ToText();
    std::replace(name.begin(), name.end(), ':', '-');
    const std::filesystem::path folder = *_data / "bug-reports" / name;

    _events->Raise(HideCheatMenuUIEvent{.instantly = true});
    Bitmap picture = _engine->TakePicture();
    _events->Raise(ShowCheatMenuUIEvent{.instantly = true});

    const auto write = [folder, picture = std::move(picture), text = Describe(summary), record = _record->ToJson(),
                        crash = *_data / "crash.txt"] {
        return Write(folder, picture, text, record, crash);
    };
    _worker->Run(*this, write)
        .Then(*this,
              [folder](const Failure& failure) {
                  failure ? Log::Error("The bug report could not be made: {}", *failure)
                          : Log::Info("Bug Report result: {}", folder.string());
              })
        .Finally(*this, [this] { _isUnderWay = false; });
    return true;
}

std::string BugReport::Describe(const std::string& summary) const
{
    const Product& product = _device->GetProduct();
    const auto [older, newer] = Log::GetLastLines();
    return Log::Format("{}\n\nProduct: {}\nVersion: {}\nPlatform: {}\nDevice: {}\nLanguage: {} (the system's: {})\n"
                       "Graphics: {}\nTime: {}\n\n{}{}",
                       summary, product.name, product.version, _device->GetPlatform(), _device->GetUniqueId(),
                       _texts->GetLanguage().name, _device->GetSystemLanguage(), GetGraphicsApi(),
                       _time->GetCurrentDateTimeUtc().ToText(), older, newer);
}
