/*
 * Finds the configuration of a jump by its type or by its row, and holds the state that the other
 * members of the class share. InitAsync maps types to rows, after which lookups wrap a row on
 * first use and keep it until UnInit. Init has to run before steps are stored.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The kinds of jumps, the phases of the parkour run and the rules of running on walls.</summary>
public sealed partial class ZParkourDataMgr : ZSingleton<ZParkourDataMgr>, ILifecycle, IInitAsync
{
    /// <summary>
    /// The row of each type; TryGetNextJumpStep also takes it as the list of types that can go on
    /// to a next step.
    /// </summary>
    readonly Dictionary<EJumpType, int> jumpTypeDict_ = [];

    /// <summary>By the jump's row.</summary>
    readonly Dictionary<int, ParkourJumpConfig> commomJumpConfigs_ = [];

    static Global Global => ZGlobalMgr<Global>.Instance;
    static GlobalParkour GlobalParkour => ZGlobalMgr<GlobalParkour>.Instance;

    /// <summary>
    /// This creates the keys of the chained jumps. SetJumpStepCache only overwrites existing keys,
    /// so without it no step would be kept.
    /// </summary>
    public void Init() => ClearStepCache();

    public VeltTask InitAsync()
    {
        // Bounce and ride jumps are left out, since their rows depend on the entity;
        // ZParkourDataUtil asks it for them.
        jumpTypeDict_[EJumpType.EDefault] = Global.JumpId;
        jumpTypeDict_[EJumpType.EReverse] = GlobalParkour.ReverseJumpId;
        jumpTypeDict_[EJumpType.EFallen] = GlobalParkour.FallenJumpId;
        jumpTypeDict_[EJumpType.EShimmy] = GlobalParkour.ShimmyJumpId;
        jumpTypeDict_[EJumpType.EKickWall] = GlobalParkour.KickWallJumpId;
        jumpTypeDict_[EJumpType.EFive] = GlobalParkour.FiveJumpId;
        jumpTypeDict_[EJumpType.EPedalWallEnd] = GlobalParkour.PedalWallEndJumpId;
        jumpTypeDict_[EJumpType.EPedalWallStop] = GlobalParkour.PedalWallStopJumpId;
        jumpTypeDict_[EJumpType.ELazyJump] = GlobalParkour.LazyJumpId;
        jumpTypeDict_[EJumpType.EPedalWallOver] = GlobalParkour.PedalWallOverJumpId;
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        commomJumpConfigs_.Clear();
        // The keys go as well, so steps are kept again only after Init or ClearStepCache.
        jumpStepCache_.Clear();
        jumpTimeCache_.Clear();
    }

    public bool TryGetJumpConfig(EJumpType jumpType, [NotNullWhen(true)] out ParkourJumpConfig? config)
    {
        config = null;
        return jumpTypeDict_.TryGetValue(jumpType, out var id) && TryGetCommonJumpConfig(id, out config);
    }

    public bool TryGetCommonJumpConfig(int jumpId, [NotNullWhen(true)] out ParkourJumpConfig? config)
    {
        if (commomJumpConfigs_.TryGetValue(jumpId, out config))
            return true;
        // Comparing with true covers both a missing table and a missing row. Failures aren't
        // remembered, so a later call tries again.
        if (JumpTableBase.GetTable(true)?.TryGetValue(jumpId, out var row, false) != true)
            return false;
        config = new(row!);
        commomJumpConfigs_.Add(jumpId, config);
        return true;
    }
}
