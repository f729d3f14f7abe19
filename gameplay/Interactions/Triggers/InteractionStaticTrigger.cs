namespace Orvex.ZGame;

/// <summary>Offers a button for a place of the scene.</summary>
sealed class InteractionStaticTrigger : InteractionUITrigger
{
    protected override EInteractionBtnType Type => EInteractionBtnType.EStaticObj;

    protected override string? DataOf(InteractionTemplate template) => $"{((ZStaticInteraction)template).ObjId}|{template.PosId}";
}
