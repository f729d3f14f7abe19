using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrInteractionStageComponent : IAttrComponent<int>
{
    public int InteractionStage;

    public int Value
    {
        readonly get => InteractionStage;
        set => InteractionStage = value;
    }
}
