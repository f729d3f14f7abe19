/*
 * Starts script animation records twice per play, once with the flag true and once false, for the
 * host itself and without regard to isPassive.
 */
namespace Orvex.ZGame;

public sealed class ScriptAnimShowComp : ZShowComp<ZScriptAnimShowInfo, ScriptAnimData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EScriptAnim;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        Start(showDataCore, Show.Host.Uuid, showId, categoryId, true, categoryId, Any);
        Start(showDataCore, Show.Host.Uuid, showId, categoryId, false, categoryId, Any);
    }
}
