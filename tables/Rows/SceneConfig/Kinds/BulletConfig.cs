/*
 * Describes bullets from their template alone, except that the model comes from the global
 * settings and is shared by all bullets.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

public sealed class BulletConfig : TemplateConfig<BulletConfig, BulletTableBase>
{
    public override EEntityType EntType => EEntityType.EntBullet;
    public override int ModelId => ZGlobalMgr<Global>.Instance.BulletId;
    public override string? AIConfigFile => "";
    public override bool IsNotGround => false;
    public override bool IsStatic => false;
}
