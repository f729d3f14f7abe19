/*
 * Describes battle pets from their template: the model and the appear and dissolve effects are
 * read from the row, while the other answers given here are constants.
 */
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

public sealed class PetConfig : TemplateConfig<PetConfig, BattlePetTableBase>
{
    public override EEntityType EntType => EEntityType.EntPet;
    public override bool InsightVisible => true;
    public override string? AIConfigFile => "";
    public override bool IsNotGround => false;
    public override bool IsStatic => false;
    public override string? DefaultIdleAnim => "";
    public override Vector2Array? AppearDisappearCfg => Base.AppearDisAppearCfg;
    public override Vector2Array? DissolutionCfg => Base.DissolutionCfg;
}
