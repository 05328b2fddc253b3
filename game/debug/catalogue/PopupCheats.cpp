#include "game/debug/catalogue/Catalogue.hpp"
#include "game/meta/dialogs/DialogService.hpp"

namespace
{
class OpenDialogCheat : public FieldButtonCheat
{
public:
    OpenDialogCheat() : FieldButtonCheat("") {}
    void Construct(DialogService& dialogs) { _dialogs = &dialogs; }

    std::string GetText() const override { return "Start Dialog"; }
    bool Execute() override { return _dialogs->OpenDialogWhenPossible(GetFieldText()); }

private:
    DialogService* _dialogs = nullptr;
};
} // namespace

Cheats MakePopupCheats(const CheatFactory& factory)
{
    return {factory.Create<OpenDialogCheat>()};
}
