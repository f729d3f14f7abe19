/*
 * Describes dummies with the one model that the global settings name; ground, static and default
 * state come from the template even for a placed dummy.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

public sealed class DummyConfig : PlacedConfig<DummyConfig, DummyTableBase, DummyEntityTableBase>
{
    public override EEntityType EntType => EEntityType.EntDummy;
    public override int ModelId => ZGlobalMgr<Global>.Instance.DummyId;
    public override bool IsNotGround => Base.IsNotGround;
    public override bool IsStatic => Base.IsStatic;
    public override int DefaultState => Base.DefaultState;
}
