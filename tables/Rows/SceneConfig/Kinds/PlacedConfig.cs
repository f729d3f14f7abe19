/*
 * Answers questions about an entity from two rows: Base, its template, and Entity, the row placed
 * in a scene, which is null for a bare template. Bind sets both and then parses the states. The
 * properties read the rows on each access, so a template swapped in later through
 * RandomConfigIdOverrideBaseTable shows at once, except in the parsed states. Concrete kinds
 * override the properties whose source differs.
 */
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex;

/// <summary>Base of the kinds that join a template with the row of an entity placed in a scene. The template may stand alone.</summary>
public abstract class PlacedConfig<TSelf, TBase, TEntity> : IEntityConfig
    where TSelf : PlacedConfig<TSelf, TBase, TEntity> where TBase : class, ITemplateRow where TEntity : class, IPlacedRow
{
    /// <summary>
    /// Null until Bind has run, so reading Id or another template property earlier throws.
    /// </summary>
    protected TBase Base { get; private set; } = null!;
    protected TEntity? Entity { get; private set; }

    public override int Id => Base.Id;
    public override int ModelId => Base.ModelID;
    public override EEntitySourceType SourceType => (EEntitySourceType)(Entity?.SourceType ?? 0);
    public override int VisualLayer => Entity?.VisualLayerId ?? 0;
    public override bool IgnoreVisualLayer => Entity?.IgnoreVisualLayer ?? false;
    public override bool IsIndependentView => Entity?.IgnoreFarCull ?? false;
    public override bool ClientFarCull => Entity?.ClientFarCull ?? false;
    public override int MinModelLod => Entity?.MinModelLod ?? 0;
    public override bool InsightVisible => Entity?.InsightVisible ?? false;
    public override string? AIConfigFile => "";
    public override int EntId => Entity?.UId ?? 0;
    public override int GroupId => Entity?.GroupId ?? 0;
    public override Vector3 Position => Entity?.Position.ToVector3() ?? default;
    /// <summary>
    /// The column named plain Rotation is the middle component; the outer two have columns of their
    /// own.
    /// </summary>
    public override Vector3 Rotation => Entity == null ? default : new(Entity.RotationX, Entity.Rotation, Entity.RotationZ);
    public override ERefreshMode RefreshMode => (ERefreshMode)(Entity?.RefreshMode ?? 0);
    public override NumberArray? RefreshPosition => Entity?.RefreshPosition;
    public override Int32Table? RefreshCondition => Entity?.RefreshCondition;
    public override bool RefreshAfterDie => Entity?.RefreshAfterDied ?? false;
    /// <summary>
    /// Time type 0 takes the first parameter. Another type, or no placed row, gives 0 without
    /// reading the parameters.
    /// </summary>
    public override float RefreshTime => Entity is { RefreshTimeType: 0 } ? Entity.RefreshTimeParams[0] : 0;
    public override int CampId => Entity?.CampId ?? 0;
    public override int SpaceLayerIndex => Entity?.SpaceLayerIndex ?? 0;
    /// <summary>
    /// A placed false wins over a template's true; the template decides when there is no placed
    /// row.
    /// </summary>
    public override bool IsNotGround => Entity?.IsNotGround ?? Base.IsNotGround;
    public override bool IsStatic => Entity?.IsStatic ?? true;
    public override int DefaultState => Entity?.DefaultState ?? Base.DefaultState;
    public override bool CheckViewByGroup => Entity?.CheckViewByGroup ?? false;
    public override Int32Table? InteractionInfo => Own(Entity?.InteractionTemplateOverride) ?? Base.InteractionTemplate;
    public override Int32Table? StatusInfo => Own(Entity?.StatusInfo) ?? Base.StatusInfo;
    public override Int32Table? StatusTransition => Own(Entity?.StatusTransition) ?? Base.StatusTransition;
    public override Int32Table? ShowStatusInfo => Own(Entity?.ShowStatusInfo) ?? Base.ShowStatusInfo;
    /// <summary>
    /// The same rule as in Own, written out because Own takes an Int32Table.
    /// </summary>
    public override StringArray? ShowStatusTransition => Entity?.ShowStatusTransition is { Length: > 0 } own ? own : Base.ShowStatusTransition;
    public override Vector2Array? AppearDisappearCfg => Base.AppearDisAppearCfg;
    public override Vector2Array? DissolutionCfg => Base.DissolutionCfg;
    /// <summary>
    /// Without a placed row this compares null with 0, which is false.
    /// </summary>
    public override bool IsRandomConfigId => Entity?.RandomEntId > 0;
    public override int DefaultEmote => Entity?.DefaultEmote ?? 0;
    public override Int32Array? BornClientBuffs => Base.BornClientBuffs;
    public override Int32Array? DeadClientBuffs => Base.DeadClientBuffs;
    public override int BornDuration => Base.BornDuration;
    public override int DeadDuration => Base.BodyDuration;
    public override float OverrideScale => Entity?.OverrideScale ?? -1;
    public override int BubbleFlow => Entity?.BubbleFlow ?? 0;

    /// <summary>The camp of the placed entity, or else the one that its template names.</summary>
    protected int CampOrDefault => Entity is { CampId: not 0 } ? Entity.CampId : Base.DefaultCamp;

    /// <summary>
    /// Turns an empty table into null so that ?? moves on to the template. A placed row whose
    /// StatusInfo has Length 0 thus gets the template's StatusInfo.
    /// </summary>
    static Int32Table? Own(Int32Table? table) => table is { Length: > 0 } ? table : null;

    /// <summary>
    /// Replaces both rows, so an instance from the pool keeps nothing of its previous Entity, even
    /// when entInfo is null.
    /// </summary>
    public void Bind(TBase baseInfo, TEntity? entInfo)
    {
        (Base, Entity) = (baseInfo, entInfo);
        // The rows must be set first, because these three properties read them.
        ParseStatusInfo(StatusInfo, ShowStatusInfo, ShowStatusTransition);
    }

    /// <summary>Takes the template that the server chose. States that were read already stay.</summary>
    public void RandomConfigIdOverrideBaseTable(TBase baseInfo) => Base = baseInfo;

    /// <summary>
    /// Returns to the pool of the concrete kind, the one that SceneConfigMgr rents from. The cast
    /// holds as long as each kind names itself as TSelf.
    /// </summary>
    public override void Recycle() => ZObjectPool<TSelf>.Shared.Recycle((TSelf)this);
}
