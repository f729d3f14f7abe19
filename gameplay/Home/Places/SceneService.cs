/*
 * Remembers which kind of scene the player is in, from the enter event until the leave event.
 * Entering a home's rooms also notes their story path, so that leaving can close that story. The
 * rooms' row is found through the player's home data and not stored.
 */
using DAraz;
using Halvor;
using Orvex.Core;
using Orvex.Streaming;
using Orvex.ZGame.DI;
using Tiderun;
using Zproto;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class SceneService : DisposableBase, ISceneService
{
    readonly IPlayerEntityService playerEntityService_;
    EStageType curStageType_;
    /// <summary>
    /// Kept from entering on, since the housing type may have changed by the time the player
    /// leaves.
    /// </summary>
    string? openStory_;

    public SceneService(IPlayerEntityService playerEntityService, ISubscriber<OnEnterSceneEvent> enters, ISubscriber<OnLeaveSceneEvent> leaves)
    {
        playerEntityService_ = playerEntityService;
        enters.Subscribe(_ => onEnterScene()).DisposeWith(this);
        leaves.Subscribe(_ => onLeaveScene()).DisposeWith(this);
    }

    public EStageType GetCurStage() => curStageType_;

    /// <summary>Looked up anew each time: rooms grow while somebody is in them.</summary>
    public HousingTypeBase? GetHousingTypeConfig()
    {
        // Quietly null here; a player in rooms whose row can't be found is logged below.
        if (curStageType_ != EStageType.HomelandDungeon || playerEntityService_.PlayerEntity is not { } player)
            return null;
        // A housing type below 1 is read as row 1.
        if (player.GetHomelandBaseInfo() is { } home && HousingTypeBase.Rows.TryGetValue(Math.Max(home.HousingType, 1), out var type))
            return type;
        ZDebug.LogError("housing type config not found");
        return null;
    }

    void onEnterScene()
    {
        // Without a scene id, or without its row, the stage stays what it was.
        if (ZWorld.Instance.GetWorldAttr<int>(EAttrType.AttrSceneBasicId) is not (var sceneId and not 0))
            return;
        if (!SceneTableBase.Rows.TryGetValue(sceneId, out var scene))
        {
            ZDebug.LogError("scene config not found: {0}", sceneId);
            return;
        }
        curStageType_ = (EStageType)scene.SceneSubType;
        // Needs the stage set just before, as GetHousingTypeConfig answers null outside
        // HomelandDungeon.
        openStory_ = curStageType_ == EStageType.HomelandDungeon ? GetHousingTypeConfig()?.StoryPath : null;
    }

    void onLeaveScene()
    {
        if (!string.IsNullOrEmpty(openStory_))
            StreamingManager.Instance.CloseStoryState(openStory_);
        (curStageType_, openStory_) = (EStageType.Null, null);
    }
}
