#include "game/core/localization/LocalizedText.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/localization/Localization.hpp"

void LocalizedText::Describe(Fields<LocalizedText>& fields)
{
    fields.Add<&LocalizedText::_key>("key");
}

void LocalizedText::SetKey(std::string key)
{
    _key.key = std::move(key);
    if (IsRunning())
        Show();
}

void LocalizedText::OnEnable()
{
    _texts->changed.AddListener<&LocalizedText::Show>(this);
    Show();
}

void LocalizedText::OnDisable()
{
    _texts->changed.RemoveListener<&LocalizedText::Show>(this);
}

void LocalizedText::Show()
{
    GetObject().GetOrAdd<UiText>().SetText(_texts->Get(_key.key));
}
