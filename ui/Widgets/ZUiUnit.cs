namespace Orvex.ZUi;

/// <summary>A part that views use again and again.</summary>
public sealed class ZUiUnit : ZContainer
{
    public new const string DEFAULT_NAME = "ZUnit";

    public override string DefaultName => DEFAULT_NAME;

    public void SetParent(Scenode? parent) => Scenode.SetParent(parent, worldPositionStays: true, resetTrans: true);

    public void SetIndex(int index) => Transform.SetSiblingIndex(index);
}
