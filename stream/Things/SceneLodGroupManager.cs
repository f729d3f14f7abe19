/*
 * Forces LOD groups to a stored level while the camera's distance lies within their band, scaled
 * by the current bias. Awake reads the bands from BinConf, Update tests them as the camera moves,
 * and Hold passes each change on to the group. World events stop the tests when a change of
 * dimension layer begins, and ChangeLayer lets go of all groups and resumes them. AllGroups, bands
 * and isHeld share one index, so the file and AllGroups must keep the same order.
 */
using DAraz;
using Orvex.Core;
using Orvex.ZGame;
using VeltEngine;
using ZMemory;
using ZResource;

namespace Orvex.Streaming;

/// <summary>
/// Where levels of detail change sooner than they were made for, things would vanish too near. This keeps each at a chosen level
/// through a band of distances behind its last one.
/// </summary>
public sealed class SceneLodGroupManager : VeltBehaviour
{
    /// <summary>
    /// Squared, so the camera has to move about 1.41 units before the bands are tested again.
    /// </summary>
    const float SquaredStep = 2;

    /// <param name="From">Squared distances between which the level is held.</param>
    readonly record struct Band(float From, float To, int Level, Vector3 Center);

    /// <summary>In the order of the file.</summary>
    public LodGroup?[] AllGroups = [];

    /// <summary>The file with their bands.</summary>
    public string BinConf = "";

    Band[] bands = [];
    bool[] isHeld = [];
    /// <summary>The first group of each layer, and the end of the last. Those before belong to all layers.</summary>
    int[] ranges_ = [0];
    int currentLayer_;
    float lastBias_ = 1;
    bool avoidUpdate_;
    Vector3 lastCameraPosition_;
    ZEventHandler? onSceneDimensionLayerBeginChange_;
    ZEventHandler<int>? onSceneDimensionLayerChanged_;

    protected override void Awake()
    {
        if (AllGroups.Length == 0 || BinConf == "")
            return;
        using var file = ZResLoader.Instance.ReadToMemory(BinConf);
        try
        {
            if (file != null)
                Read(new SpanReader(file.Memory.Span));
        }
        catch (Exception e) when (e is ArgumentException or IndexOutOfRangeException)
        {
            bands = [];
            ZDebug.LogError(e, "[SceneLodGroupManager] Init failed " + BinConf);
        }
    }

    void Read(SpanReader r)
    {
        var count = r.ReadInt32();
        // Bands are matched to groups by index alone, so with another count none are kept and
        // Update does nothing.
        if (count != AllGroups.Length)
        {
            ZDebug.LogError("[SceneLodGroupManager] read bin failed, conf count not matched. count:{0} groups:{1}", count, AllGroups.Length);
            return;
        }
        var read = new Band[count];
        foreach (ref var band in read.AsSpan())
        {
            // The file gives the far end first. Both ends are squared here so that Update needs no
            // roots: 100 and 50 become To 10000 and From 2500.
            var (to, from) = (r.ReadSingle(), r.ReadSingle());
            band = new(from * from, to * to, r.ReadInt32(), r.Read<Vector3>());
        }
        // Sizes are summed up to starts. Three shared groups and layers of 4 and 5 give 3, 7, 12,
        // so layer 0 has groups 3 to 6 and layer 1 has 7 to 11.
        var layers = new List<int> { r.ReadInt32() };
        for (var n = r.ReadInt32(); n > 0; n--)
            layers.Add(layers[^1] + r.ReadInt32());
        (bands, isHeld, ranges_) = (read, new bool[count], [.. layers]);
    }

    protected override void OnEnable()
    {
        if (!ZSingleton<ZWorld>.IsCreated)
            return;
        // The handlers are kept in fields because OnDisable must unregister the same objects.
        ZWorld.Instance.RegWorldEvent(EEventLocalType.SceneDimensionLayerBeginChange, onSceneDimensionLayerBeginChange_ ??= new(() => avoidUpdate_ = true));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.SceneDimensionLayerChanged, onSceneDimensionLayerChanged_ ??= new(ChangeLayer));
    }

    protected override void OnDisable()
    {
        // Comes before the early return, so that groups are let go even when the world is gone.
        ReleaseAll();
        if (!ZSingleton<ZWorld>.IsCreated || onSceneDimensionLayerChanged_ == null)
            return;
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.SceneDimensionLayerBeginChange, onSceneDimensionLayerBeginChange_!);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.SceneDimensionLayerChanged, onSceneDimensionLayerChanged_);
    }

    void ChangeLayer(int layer)
    {
        ReleaseAll();
        (currentLayer_, avoidUpdate_) = (layer, false);
        // The cast turns a negative layer into a huge number, so one comparison catches both ends.
        // A single entry in ranges_ means no layers, which is no error.
        if (ranges_.Length > 1 && (uint)layer >= (uint)ranges_.Length - 1)
            ZDebug.LogError("[SceneLodGroupManager] fata error, layer not in range!  layer:{0} BinConf:{1}", layer, BinConf);
    }

    void ReleaseAll()
    {
        // Forgets the last tested place, so a camera farther than the step from the origin is
        // tested again without having moved.
        lastCameraPosition_ = default;
        for (var i = 0; i < bands.Length; i++)
            Hold(i, false);
    }

    protected override void Update()
    {
        if (bands.Length == 0 || avoidUpdate_)
            return;
        var (bias, camera) = (GlobalParameters.LodBiasSqr, GlobalParameters.CameraPosition);
        // Another bias moves the limits of the bands, so all are let go first; at bias 1 they stay
        // that way.
        if (bias != lastBias_)
        {
            ReleaseAll();
            lastBias_ = bias;
        }
        if (bias == 1 || (camera - lastCameraPosition_).SquaredLength < SquaredStep)
            return;
        lastCameraPosition_ = camera;
        for (var i = 0; i < bands.Length; i++)
        {
            var distance = (bands[i].Center - camera).SquaredLength;
            // The limits are squared, and so are the factors. With both at 0.25, a band of 2500 to
            // 10000 becomes 625 to 2500, which is 25 to 50 units.
            Hold(i, IsInLayer(i) && distance >= bands[i].From * bias && distance <= bands[i].To * GlobalParameters.ProtectedLodBiasSqr);
        }
    }

    void Hold(int i, bool hold)
    {
        // Force is called only when the state changes; -1 ends the hold.
        if (isHeld[i] == hold)
            return;
        isHeld[i] = hold;
        if (AllGroups[i] is { } group && group)
            group.Force(hold ? bands[i].Level : -1);
    }

    /// <summary>Without such a layer no group belongs to it, not even those of all layers.</summary>
    bool IsInLayer(int i) =>
        (uint)currentLayer_ < (uint)ranges_.Length - 1 && (i < ranges_[0] || i >= ranges_[currentLayer_] && i < ranges_[currentLayer_ + 1]);
}
