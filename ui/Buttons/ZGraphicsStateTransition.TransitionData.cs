/*
 * Applies the state of a selectable to one graphic, either as a tint that fades in or as a sprite
 * laid over the image's own. DoStateTransition picks the colour and the sprite for the state, then
 * uses the one that transition_ asks for. Init and UnInit matter only for sprite swaps: the first
 * shows the remembered state again, the second gives back what tempSpriteState_ holds.
 */
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZUi;

partial class ZGraphicsStateTransition
{
    /// <summary>How one graphic looks in each state.</summary>
    [Serializable]
    public sealed class TransitionData
    {
        [SerializeField] Graphic? targetGraphic_;
        [SerializeField] Transition transition_ = Transition.ColorTint;
        [SerializeField] ColorBlock colors_ = ColorBlock.Default;
        [SerializeField] SpriteState spriteState_;

        /// <summary>Sprites that were loaded for the entry, to be given back with it.</summary>
        SpriteState tempSpriteState_;
        ZCancelSource? cancelSource_;
        /// <summary>
        /// Remembered for all kinds of transition, so that Init can bring back the look without
        /// being told the state.
        /// </summary>
        SelectionState curState_;

        public void Init()
        {
            if (transition_ != Transition.SpriteSwap)
                return;
            // Forgets the sprites without releasing them, so UnInit has to come before another
            // Init.
            tempSpriteState_ = default;
            DoStateTransition(curState_, true);
        }

        public void UnInit()
        {
            if (transition_ != Transition.SpriteSwap)
                return;
            ZCancelSource.Return(ref cancelSource_);
            var loader = ZResLoader.Instance;
            // Only tempSpriteState_ is released; the sprites set in spriteState_ are left alone.
            loader.ReleaseAsset(ref tempSpriteState_.Highlighted);
            loader.ReleaseAsset(ref tempSpriteState_.Pressed);
            loader.ReleaseAsset(ref tempSpriteState_.Selected);
            loader.ReleaseAsset(ref tempSpriteState_.Disabled);
        }

        public void DoStateTransition(SelectionState state, bool instant)
        {
            curState_ = state;
            var (tint, sprite) = state switch
            {
                SelectionState.Normal => (colors_.Normal, null),
                SelectionState.Highlighted => (colors_.Highlighted, spriteState_.Highlighted),
                SelectionState.Pressed => (colors_.Pressed, spriteState_.Pressed),
                SelectionState.Selected => (colors_.Selected, spriteState_.Selected),
                SelectionState.Disabled => (colors_.Disabled, spriteState_.Disabled),
                _ => (Color.Black, null),
            };
            // Other kinds of transition change nothing on the graphic. For a tint, a channel of
            // 0.4 with a Multiplier of 2 becomes 0.8.
            if (transition_ == Transition.SpriteSwap)
                DoSpriteSwap(sprite);
            else if (transition_ == Transition.ColorTint)
                StartColorTween(tint * colors_.Multiplier, instant);
        }

        public void StartColorTween(Color targetColor, bool instant)
        {
            // A duration of 0 makes the change immediate.
            if (targetGraphic_)
                targetGraphic_!.CrossFadeColor(targetColor, instant ? 0 : colors_.FadeDuration, ignoreTimeScale: true, useAlpha: true);
        }

        /// <summary>Without a sprite the image shows its own.</summary>
        public void DoSpriteSwap(Sprite? newSprite)
        {
            // The type test alone would also accept an image that the engine has destroyed, hence
            // the second test. On a graphic that is no Image, a swap has no effect.
            if (targetGraphic_ is Image image && image)
                image.OverrideSprite = newSprite;
        }
    }
}
