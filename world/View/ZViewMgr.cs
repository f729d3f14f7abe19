/*
 * Holds the grid of the current scene and moves its centre after the player or the camera. When
 * Update finds the centre in another cell, the grid calls enterView and exitView, which pass the
 * entities of those cells to ZEntityMgr. Far-culled entities go by distance instead, measured
 * again when farCullCellDirty_ is set. InitAsync has to set the cell size before the first scene
 * builds its grid.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Orvex.Util;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Decides which entities are near enough to be seen, from cell to cell, and how often each of them needs an update.</summary>
public sealed partial class ZViewMgr : ZSingleton<ZViewMgr>, ILifecycle, ISceneLifecycle, IInitAsync, IUpdate
{
    const double CHECK_DURATION_ = 0.5;

    readonly IDisposable disposable_;
    /// <summary>
    /// Where far-culled entities of the tables stand, for the time they do not exist.
    /// </summary>
    readonly Dictionary<long, Vector3> farCullEntityPosDict_ = [];
    readonly Action<ZViewCell> enterView, exitView;
    readonly Action<long> showFarCulled;

    float cellSize_, farCullDistance_;
    ViewGrid? grid_;
    /// <summary>
    /// Set by a new grid, a new centre cell or a far-culled entity that moved; the next check in
    /// Update clears it.
    /// </summary>
    bool farCullCellDirty_;
    double lastCheckTime_;
    Vector3 centre_;

    public ZViewMgr(ISubscriber<PureComponentChangedEvent<LocalAttrVirtualPosComponent>> positions)
    {
        disposable_ = positions.Subscribe(change =>
        {
            // The player is left out because Update puts it into the centre cell itself.
            if (change.Aspect.Entity is ZEntity { IsPlayer: false, EntityState: EEntityState.ERunning } entity)
                onPosChanged(entity);
        });
        // Made once and kept, so a change of cells creates no new delegates.
        var (enter, exit) = (new Action<long>(static uuid => SetInView(uuid, true)), new Action<long>(static uuid => SetInView(uuid, false)));
        (enterView, exitView) = (cell => cell.ForEach(enter), cell => cell.ForEach(exit));
        showFarCulled = uuid => SetInView(uuid, IsNear(uuid));
    }

    /// <summary>While the player builds, what the camera sees counts.</summary>
    public bool UseCameraForCenter { get; set; }

    /// <summary>Null where no server is.</summary>
    public IReadOnlyList<ZViewCell>? NineCellList => grid_?.InView;

    public void Init() { }

    public VeltTask InitAsync()
    {
        // From any point of the centre cell, the cells around it reach at least one cell size
        // further. The 1 on top keeps the cull distance inside that reach.
        Measure(ZModelLodManager.Instance.ModelCullDistance + 1);
        return VeltTask.Completed;
    }

    public void OnClientEnterScene(int sceneId) => initSceneCells(sceneId);

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public void Update(float deltaTime)
    {
        if (grid_ == null || StageMgr.Instance.IsLoading || ZTimeUtils.FrameTime - lastCheckTime_ <= CHECK_DURATION_)
            return;
        lastCheckTime_ = ZTimeUtils.FrameTime;
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        centre_ = UseCameraForCenter ? CameraManager.Instance.LodCalculatePos : player.GetLocalAttrVirtualPos();
        var idx = grid_.IndexAt(centre_);
        // When the centre is off the map, the cells around the last one stay in view.
        if (idx != grid_.Centre && grid_.Has(idx))
        {
            farCullCellDirty_ = true;
            grid_.MoveTo(idx, enterView, exitView);
            // Comes after MoveTo, so the cell is already in view when the player enters. With the
            // camera as centre, the player gets the camera's cell.
            enterCell(player, idx);
        }
        if (!farCullCellDirty_)
            return;
        // Cleared before the calls, so a change that happens during them leads to another round.
        farCullCellDirty_ = false;
        grid_[ViewGrid.FarCullCell]!.ForEach(showFarCulled);
    }

    /// <summary>Outside scenes nobody is out of view.</summary>
    public static bool IsWatching => IsCreated && Instance.grid_ != null;

    public void OnLeaveScene() => clear();

    public void UnInit()
    {
        clear();
        disposable_.Dispose();
    }

    /// <summary>The picture became better or worse: the cells get another size.</summary>
    public void OnModelCullingDistanceChanged()
    {
        var size = ZModelLodManager.Instance.ModelCullDistance + 1;
        // The tolerance grows with the size, about 0.00005 for 50. It keeps rounding from sending
        // all entities through a rebuild.
        if (MathF.Abs(size - cellSize_) <= 1e-6f * size)
            return;
        // No cells to rebuild; the next scene takes the new size.
        if (grid_ == null)
        {
            Measure(size);
            return;
        }
        cellSize_ = size;
        // Has to happen while the old grid is there, because the numbers belong to it. In the new
        // grid an equal number can be another place, and enterCell would take the entity for
        // already entered.
        foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
            leaveCell(entity);
        initSceneCells(SceneMgr.Instance.SceneId);
        foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
            AddEntityToView(entity);
    }

    void Measure(float cellSize) => (cellSize_, farCullDistance_) = (cellSize, 3 * cellSize);

    void initSceneCells(int sceneId)
    {
        clear();
        if (StageMgr.Instance.IsClient || !SceneTableBase.Rows.TryGetValue(sceneId, out var scene, true))
            return;
        grid_ = new(cellSize_, scene.MapOffset, scene.MapSize);
        // InitCellUuid does nothing without a grid, so this follows its creation. It precedes
        // MoveTo, which calls only for entities already listed.
        ZClientEntityMgr.Instance.InitEntitiesCell(sceneId);
        farCullCellDirty_ = true;
        // Without a player the first check in Update that finds one sets the centre.
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            grid_.MoveTo(grid_.IndexAt(player.GetLocalAttrVirtualPos()), enterView, exitView);
    }

    void clear()
    {
        grid_ = null;
        // All others stay behind.
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            ZEntityMgr.Instance.LeaveCell(player);
        farCullEntityPosDict_.Clear();
        (farCullCellDirty_, lastCheckTime_) = (false, 0);
    }

    /// <summary>An entity that nobody knows the place of is far away.</summary>
    bool IsNear(long uuid)
    {
        // A living entity may have moved, so its own position goes before the one from the tables.
        var position = ZEntityMgr.Instance.GetEntity(uuid)?.GetLocalAttrVirtualPos() ?? farCullEntityPosDict_.GetValueOrDefault(uuid);
        // Squares save the root. At a far-cull distance of 30 the limit is 900, and an entity
        // exactly 30 away is not near.
        return position != Vector3.Zero && (position - centre_).SquaredLength < farCullDistance_ * farCullDistance_;
    }

    static void SetInView(long uuid, bool isInView)
    {
        if (isInView)
            ZEntityMgr.Instance.EnterView(uuid);
        else
            ZEntityMgr.Instance.ExitView(uuid);
    }
}
