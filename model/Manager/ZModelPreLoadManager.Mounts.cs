using Halvor;

namespace Orvex.ZGame;

// Whoever calls a mount jumps up at once, so it has to be ready all the time.
partial class ZModelPreLoadManager
{
    /// <summary>Their models. Several mounts may share one.</summary>
    readonly HashSet<int> mounts_ = [];

    /// <summary>Theirs, and those of their riders.</summary>
    readonly List<HeldStates> moves_ = [];

    public void OnCharEnter()
    {
        var moves = new HashSet<string>();
        foreach (var row in VehicleBaseTableBase.Rows.Values)
        {
            mounts_.Add(row.ModelID);
            moves.UnionWith(row.RideAnimTemplate);
        }
        foreach (var mount in mounts_)
        {
            AddHoldModel(mount);
            ForCoarser(mount, HoldMesh);
            if (ModelTableBase.Rows.TryGetValue(mount, out var model) && KindRow.Find((EModelType)model.ModelType, model.ModelTmpletID) is { } kind)
                moves.Add(kind.AnimTemplate);
        }
        foreach (var address in moves)
        {
            var held = new HeldStates();
            moves_.Add(held);
            held.Load(address, false, static _ => { }).Forget();
        }
    }

    public void OnCharExit()
    {
        foreach (var mount in mounts_)
        {
            ReleaseHoldModel(mount);
            ForCoarser(mount, ReleaseMesh);
        }
        mounts_.Clear();
        foreach (var held in moves_)
            held.Release(static _ => { });
        moves_.Clear();
    }

    /// <summary>Those for several, and those of others, are only as fine as they are large on the screen.</summary>
    static void ForCoarser(int modelId, Action<string, EModelLod> act) => ForParts(modelId, (_, mesh) =>
    {
        for (var lod = EModelLod.ELod1; lod < EModelLod.ECulling; lod++)
            act(mesh, lod);
    });
}
