#include "engine/input/InputActions.hpp"

#include "engine/base/Json.hpp"

void InputBinding::Describe(Fields<InputBinding>& fields)
{
    fields.Add<&InputBinding::keys>("keys");
    fields.Add<&InputBinding::up>("up");
    fields.Add<&InputBinding::down>("down");
    fields.Add<&InputBinding::left>("left");
    fields.Add<&InputBinding::right>("right");
}

// --- one action

void InputAction::Switch(bool isSetEnabled, bool isEnabled)
{
    const bool wasOn = _isSetEnabled && _isEnabled;
    _isSetEnabled = isSetEnabled;
    _isEnabled = isEnabled;
    const bool isOn = _isSetEnabled && _isEnabled;
    if (isOn && !wasOn)
        _onSince = _input->GetFrame();
    else if (!isOn)
        Change(false, {0, 0});
}

void InputAction::Update()
{
    if (!_isSetEnabled || !_isEnabled)
        return;
    const auto axis = [&](const std::vector<Key>& more, const std::vector<Key>& less) {
        return static_cast<float>(IsDown(more) - IsDown(less));
    };
    const Vector2 vector(axis(_binding.right, _binding.left), axis(_binding.up, _binding.down));
    Change(IsAsked(), Normalised(vector));
}

bool InputAction::IsDown(const std::vector<Key>& keys) const
{
    return std::any_of(keys.begin(), keys.end(),
                       [&](Key key) { return _input->IsPressed(key) && !_input->IsTaken(key); });
}

bool InputAction::IsAsked() const
{
    if (_isHeld || IsDown(_binding.up) || IsDown(_binding.down) || IsDown(_binding.left) || IsDown(_binding.right))
        return true;
    if (_isPressed)
        return IsDown(_binding.keys);
    // The press that closed a popup must not also do what the popup had kept from happening.
    return _onSince != _input->GetFrame() && std::any_of(_binding.keys.begin(), _binding.keys.end(), [&](Key key) {
               return _input->WasPressed(key) && !_input->IsTaken(key);
           });
}

void InputAction::Change(bool isPressed, Vector2 vector)
{
    const bool wasPressed = std::exchange(_isPressed, isPressed);
    const bool hasTurned = std::exchange(_vector, vector) != vector;
    if (isPressed && !wasPressed)
        started.Notify();
    if (isPressed && (!wasPressed || hasTurned))
        performed.Notify();
    if (!isPressed && wasPressed)
        ended.Notify();
}

// --- sets of them

void InputActionSet::SetEnabled(bool isEnabled)
{
    _isEnabled = isEnabled;
    for (InputAction& action : _actions)
        action.Switch(isEnabled, action.IsEnabled());
}

InputAction& InputActionSet::GetAction(ActionName name)
{
    for (InputAction& action : _actions)
        if (action.GetName() == name)
            return action;
    throw std::logic_error("There is no input action " + _name + "/" + std::string(name) +
                           ". Add it to input-actions.json.");
}

InputActionSet& InputActions::GetSet(ActionName name)
{
    for (InputActionSet& set : _sets)
        if (set._name == name)
            return set;
    throw std::logic_error("There are no input actions \"" + std::string(name) + "\". Add them to input-actions.json.");
}

void InputActions::Read(std::string_view json, Problems& problems)
{
    OrderedMap<std::string, OrderedMap<std::string, InputBinding>> file;
    FromJson(json, file, problems);
    for (auto& [setName, actions] : file)
    {
        InputActionSet& set = _sets.emplace_back();
        set._name = setName;
        for (auto& [name, binding] : actions)
        {
            InputAction& action = set._actions.emplace_back();
            action._input = _input;
            action._name = name;
            action._binding = std::move(binding);
        }
    }
}

void InputActions::Update()
{
    for (InputActionSet& set : _sets)
        for (InputAction& action : set._actions)
            action.Update();
}
