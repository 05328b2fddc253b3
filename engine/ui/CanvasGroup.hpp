// Fades, disables or lets touches through everything on its object and below it.
#pragma once

#include "engine/ui/UiPart.hpp"

class CanvasGroup : public UiPart
{
public:
    static void Describe(Fields<CanvasGroup>& fields);

    float GetAlpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }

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
    bool _isInteractable = true;
    bool _blocksHits = true;
};
