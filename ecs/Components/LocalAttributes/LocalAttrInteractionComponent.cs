/*
 * Records what is being interacted with, the sitting stage and whether the action is kept on exit.
 */
namespace Orvex.ZGame;

public struct LocalAttrInteractionComponent
{
    public long Uuid;
    public int InteractionCfgId;
    public EInteractSitStage InteractSitStage;
    public bool KeepActionOnExit;
}
