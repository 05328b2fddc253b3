// Fades, greys, tints or disables everything on its object and below it, or lets touches through. The parts keep their
// own colours, which may change meanwhile.
#pragma once

#include "engine/ui/GroupLook.hpp"
#include "engine/ui/UiPart.hpp"

class CanvasGroup : public UiPart
{
public:
    static void Describe(Fields<CanvasGroup>& fields);

    GroupLook GetLook() const { return {_alpha, _grey, _tint}; }
    float GetAlpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }
    // Takes the colours away, up to 1 for all of them, and lays another one over the grey: what is locked is darker.
    void SetGrey(float power, const Colour& shade = {}) { _grey = {power, shade}; }
    // Turns everything into one colour, up to 1 for a flat silhouette.
    void SetTint(float power, const Colour& colour) { _tint = {power, colour}; }

    // Whether buttons and the like in it react.
    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
    // Whether all groups around an object let it react.
    static bool IsInteractable(const GameObject& object);

    // Without this, touches go through to what is below.
    bool BlocksHits() const { return _blocksHits; }
    void SetBlocksHits(bool blocksHits) { _blocksHits = blocksHits; }

private:
    float _alpha = 1;
    GroupLook::Wash _grey, _tint;
    bool _isInteractable = true;
    bool _blocksHits = true;
};
