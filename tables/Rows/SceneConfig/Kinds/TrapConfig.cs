/*
 * Describes traps, whose template may name no model.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

public sealed class TrapConfig : PlacedConfig<TrapConfig, TrapTableBase, TrapEntityTableBase>
{
    public override EEntityType EntType => EEntityType.EntTrap;
    /// <summary>
    /// A ModelId of 0 means none and falls back to the shared global model.
    /// </summary>
    public override int ModelId => Base.ModelId != 0 ? Base.ModelId : ZGlobalMgr<Global>.Instance.TrapVoidModelId;
    /// <summary>
    /// Keeps traps out of the condition sets.
    /// </summary>
    public override Int32Table? RefreshCondition => null;
    public override int DefaultState => Entity?.DefaultState ?? 0;
}
