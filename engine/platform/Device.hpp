// What the game asks of the machine it runs on.
#pragma once

#include <filesystem>
#include <memory>
#include <string>

struct Product
{
    std::string name;
    std::string version; // whole numbers with dots between them: "1.2.3"
};

class IDevice
{
public:
    virtual ~IDevice() = default;

    // The same for this game at every start, or "n/a" where the system does not tell.
    virtual std::string GetUniqueId() const = 0;
    // The English name of the language the system speaks, such as "French", or "Unknown".
    virtual std::string GetSystemLanguage() const = 0;
    // What stands before the decimals in this country: "4.5", "4,5".
    virtual char GetDecimalMark() const { return '.'; }
    // Such as "Linux".
    virtual std::string GetPlatform() const { return "Unknown"; }
    virtual const Product& GetProduct() const = 0;

    // Hands an address to the system's browser. False if it has none or the address is no web address.
    virtual bool OpenLink(const std::string& address) = 0;
    // Shows a file of the game's own in whatever reads its kind. False if nothing does.
    virtual bool OpenFile(const std::filesystem::path& /*file*/) { return false; }
    virtual bool SetClipboard(const std::string& text) = 0;

    // Across the whole screen, from corner to corner; 0 if nobody knows.
    virtual float GetScreenInches() const { return 0; }
    // Shows a short message outside of the game. False if the system has no place for it.
    virtual bool ShowNotice(const std::string& /*title*/, const std::string& /*text*/) { return false; }
};

class ChildProgram;

class DesktopDevice : public IDevice
{
public:
    explicit DesktopDevice(Product product);
    ~DesktopDevice() override;

    std::string GetUniqueId() const override;
    std::string GetSystemLanguage() const override;
    char GetDecimalMark() const override;
    std::string GetPlatform() const override;
    const Product& GetProduct() const override { return _product; }
    bool OpenLink(const std::string& address) override;
    bool OpenFile(const std::filesystem::path& file) override;
    // Needs the window system to have been started.
    bool SetClipboard(const std::string& text) override;
    float GetScreenInches() const override;
    // By the desktop's own notice service, where it is installed.
    bool ShowNotice(const std::string& title, const std::string& text) override;

    // The language of a locale such as "fr_CA.UTF-8".
    static std::string LanguageName(std::string_view locale);

private:
    Product _product;
    std::unique_ptr<ChildProgram> _notice;
};
