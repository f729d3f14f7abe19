using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using Tiderun;

namespace Orvex.ZGame.Home;

/// <summary>The plot round a house, or the inside of one. Nothing fits anywhere while nobody edits.</summary>
[RegisterService]
public sealed class EntityPosCheckService : DisposableBase, IEntityPosCheck
{
    const float CentimetresToMetres = 0.01f;

    readonly ISceneService sceneService_;
    EditBox? land_, house_;

    public EntityPosCheckService(ISubscriber<EnterEditStateMessage> edits, ISceneService sceneService)
    {
        sceneService_ = sceneService;
        edits.Subscribe(onEnterEditState).DisposeWith(this);
    }

    public Vector3 LandLookAtPosOffset => new(0, ZGlobalMgr<GlobalHome>.Instance.HomeLookAt * CentimetresToMetres, 0);

    public bool Check(Vector3 pos) => sceneService_.GetCurStage() switch
    {
        EStageType.CommunityDungeon => land_ is { } land && house_ is { } house && land.Holds(pos) && !house.IsOver(pos),
        EStageType.HomelandDungeon => land_?.Holds(pos) ?? false,
        _ => false,
    };

    public Vector3 Fit(Vector3 pos, Vector2 half)
    {
        var inside = land_?.Into(pos, half) ?? pos;
        return house_?.OutOf(inside, half) ?? inside;
    }

    void onEnterEditState(EnterEditStateMessage edit)
    {
        if (!edit.IsEnter)
            (land_, house_) = (null, null);
        else if (sceneService_.GetCurStage() == EStageType.CommunityDungeon)
            TakePlot(edit.LandId);
        else if (sceneService_.GetHousingTypeConfig() is { } rooms)
        {
            land_ = new EditBox(rooms.HousingPosition, rooms.HousingSize);
            LookAt(rooms.EditorCameraPoint);
        }
    }

    void TakePlot(int landId)
    {
        if (!ResidentialDistrictsBase.Rows.TryGetValue(landId, out var plot))
            return;
        if (!PlotTypeBase.Rows.TryGetValue(plot.PlotType, out var type))
        {
            ZDebug.LogError("地块配置错误, id={0}", landId);
            return;
        }
        (land_, house_) = (new EditBox(plot.PlotPosition, type.Size), new EditBox(plot.HousingPosition, new(type.HousingSize.X, type.HousingSize.Y, 0)));
        LookAt(type.EditorCameraPoint);
    }

    static void LookAt(int scenePoint)
    {
        if (SceneConfigMgr.Instance.TryGetScenePointEntity(scenePoint, out var point, true) && CameraManager.Instance.StateMachineContext is { } camera)
            (camera.HomeEditLookAtPos, camera.HomeCameraPos) = (point.Position.ToVector3(), point.Position.ToVector3());
    }
}
