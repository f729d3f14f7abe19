using DAraz.Pool;
using Halvor.Table;
using Zproto;

namespace Orvex;

/// <summary>
/// The configuration of one entity, from whatever tables it comes. Kinds answer what they have; the rest keeps the values given here.
/// </summary>
public abstract partial class IEntityConfig : IObjPooled
{
    public abstract EEntityType EntType { get; }
    public virtual EEntitySourceType SourceType => EEntitySourceType.EntitySourceServer;

    /// <summary>The row of the template.</summary>
    public virtual int Id => 0;

    public virtual int ModelId => 0;
    public virtual int VisualLayer => 0;

    /// <summary>Shown in every visual layer.</summary>
    public virtual bool IgnoreVisualLayer => false;

    public virtual bool IsIndependentView => false;
    public virtual bool ClientFarCull => false;
    public virtual int MinModelLod => 0;
    public virtual int GoLayer => -1;
    public virtual bool InsightVisible => false;
    public virtual string? AIConfigFile => null;
    public virtual bool IsAiEnabled => false;

    /// <summary>The id in the scene; 0 for a template alone.</summary>
    public virtual int EntId => 0;

    public virtual int GroupId => 0;
    public virtual Vector3 Position => default;
    public virtual Vector3 Rotation => default;
    public virtual ERefreshMode RefreshMode => ERefreshMode.EBase;
    public virtual NumberArray? RefreshPosition => null;

    /// <summary>Rows that begin with a global condition type.</summary>
    public virtual Int32Table? RefreshCondition => null;

    public virtual bool RefreshAfterDie => false;
    public virtual float RefreshTime => 0;
    public virtual int CampId => 0;
    public virtual int CampUsable => 0;
    public virtual int SpaceLayerIndex => 0;
    public virtual int Shape => 0;
    public virtual int DataType => 0;

    /// <summary>Not held on the ground.</summary>
    public virtual bool IsNotGround => true;

    public virtual bool IsStatic => true;
    public virtual string? DefaultIdleAnim => null;
    public virtual Vector3 ZoneParam => default;
    public virtual bool IsSoftAirWall => false;
    public virtual bool ScaleEffect => false;
    public virtual int DefaultState => 0;

    /// <summary>Seen or not by the centre of its group.</summary>
    public virtual bool CheckViewByGroup => false;

    public virtual Int32Table? InteractionInfo => null;
    public virtual Int32Table? StatusInfo => null;
    public virtual Int32Table? StatusTransition => null;
    public virtual Int32Table? ShowStatusInfo => null;
    public virtual StringArray? ShowStatusTransition => null;
    public virtual Vector2Array? AppearDisappearCfg => null;
    public virtual Vector2Array? DissolutionCfg => null;

    /// <summary>The server picks the template.</summary>
    public virtual bool IsRandomConfigId => false;

    public virtual int DefaultEmote => 0;
    public virtual Int32Array? DeadClientBuffs => null;
    public virtual Int32Array? BornClientBuffs => null;
    public virtual int BornDuration => 0;
    public virtual int DeadDuration => 0;
    public virtual float OverrideScale => -1;
    public virtual int BubbleFlow => 0;

    /// <summary>The id of the template's configuration.</summary>
    public long Uuid => EntityUuid.OfTemplate(EntType, Id);

    public virtual void OnRent() { }

    public virtual void OnRecycle() => ClearStates();

    public abstract void Recycle();
}
