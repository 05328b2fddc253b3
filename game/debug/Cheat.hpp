// What testers can do that players cannot. A cheat is a text and one kind of control; the menu shows a row for it, and
// `drive` calls it by its text.
#pragma once

#include <memory>
#include <string>
#include <vector>

class ICheat
{
public:
    virtual ~ICheat() = default;
    virtual std::string GetText() const = 0;
};
using Cheats = std::vector<std::shared_ptr<ICheat>>;

class IButtonCheat : public ICheat
{
public:
    virtual bool IsEnabled() const { return true; }
    virtual void Execute() = 0;
};

class IToggleCheat : public ICheat
{
public:
    virtual bool IsToggled() const = 0;
    virtual void SetToggled(bool isToggled) = 0;
};

class ISliderCheat : public ICheat
{
public:
    virtual float GetMinValue() const = 0;
    virtual float GetMaxValue() const = 0;
    virtual float GetValue() const = 0;
    virtual void SetValue(float value) = 0;
};

// A value that lives on; nothing to do but to look, and perhaps to copy.
class ILogCheat : public ICheat
{
public:
    virtual std::string GetValue() const = 0;
    virtual bool CanCopy() const { return false; }
};

class IEnumButtonCheat : public ICheat
{
public:
    virtual const std::vector<std::string>& GetOrderedEnumNames() const = 0;
    virtual int GetSelectedIndex() const = 0;
    virtual void SetSelectedIndex(int index) = 0;
    virtual void Execute() = 0;
};

class IFieldButtonCheat : public ICheat
{
public:
    virtual bool IsEnabled() const { return true; }
    virtual const std::string& GetFieldText() const = 0;
    virtual void SetFieldText(std::string text) = 0;
    // False, and nothing has changed, if the text will not do.
    virtual bool Execute() = 0;
};

class IGroupCheat : public ICheat
{
public:
    virtual const Cheats& GetCheats() const = 0;
};

class BackButtonCheat : public ICheat
{
public:
    std::string GetText() const override { return "Back"; }
};
class CloseButtonCheat : public ICheat
{
public:
    std::string GetText() const override { return "Close"; }
};
