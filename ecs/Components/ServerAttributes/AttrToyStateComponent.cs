using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrToyStateComponent : IAttrComponent<int>
{
    public int State;

    public int Value
    {
        readonly get => State;
        set => State = value;
    }
}
