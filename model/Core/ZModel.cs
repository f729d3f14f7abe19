using DAraz;
using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// The visible body of an entity, of a figure in a screen or of a picture. What it looks like is written into its attributes; its
/// components load and show it.
/// </summary>
public abstract partial class ZModel : ZPureEntity, IObjPooled, IObjPooledEx, IAttrHost
{
    bool destroying_;
    ZCancelSource? cancelSource_;

    private protected ZModelComp[] compList_ = [];

    protected abstract ZModelArchetype ZModelArchetype { get; }

    protected sealed override IPureArchetype Archetype => ZModelArchetype;

    /// <summary>The entity that the model belongs to; null for figures in screens, clones and the like.</summary>
    public ZEntity? Host => Attrs.Host as ZEntity;

    /// <summary>That of the host; 0 without one.</summary>
    public long Uuid => Host?.Uuid ?? 0;

    /// <summary>Its own number, by which the model manager finds it.</summary>
    public long ModelUuid { get; private set; }

    public int EntId => Host?.EntId ?? 0;
    public EEntityType EntType => Host?.EntType ?? default;
    public bool IsPlayer => Host is { IsPlayer: true };
    public bool IsPlayerCtrl => Host is { IsPlayerCtrl: true };
    public bool IsBoss => Host is { IsBoss: true };
    public bool IsElite => Host is { IsElite: true };
    public bool IsBodyPart => Host is { IsBodyPart: true };
    public bool IsPlayerOrShow => IsPlayer || IsUnrealModel;
    public bool IsUseCulling => !IsPlayer && !IsBoss;
    public bool IsDestroying => Host?.IsDestroying ?? destroying_;

    /// <summary>The kind that the model table says.</summary>
    public EModelType ModelType { get; private set; }
    public EModelGender ModelGender { get; set; }
    public EModeBuild ModeBuild { get; set; }
    public EModelCreator CreateType { get; set; }
    public EModelRTType EModelRTType { get; set; }

    /// <summary>Where the model stood before it was drawn into a texture.</summary>
    public Vector3 OriginPos { get; set; }

    /// <summary>The owner updates the model, not the manager.</summary>
    public bool IsManualUpdate { get; set; }
    public bool IsVehicleModel { get; set; }

    /// <summary>Shown in the scene behind the screens.</summary>
    public bool IsUnrealModel { get; set; }
    public bool IsShapeShiftModel { get; set; }
    public bool IsUseMainModelTemplate { get; set; }
    public bool InCutScene { get; set; }
    public bool InDialogue { get; set; }

    /// <summary>Faces of models that a cutscene makes begin without an expression of their own.</summary>
    public bool SkipHeadAnimOnload { get; set; }

    /// <summary>Tells looks apart; equal ones may share a picture.</summary>
    public uint ExplicitHash
    {
        get
        {
            var hash = 5381u;
            if (MountComp is { } mounts)
                hash = hash * 33 + mounts.CalHashValue();
            if (GetZModelComp<CombineComp>() is { } body)
                hash = hash * 33 + body.CalHashValue();
            if (GetZModelComp<CombineHeadComp>() is { } head)
                hash = hash * 33 + head.CalHashValue();
            return hash;
        }
    }

    public void SetUuid(long uuid) => ModelUuid = uuid;

    public ZPureEntity AsPureEntity() => this;

    /// <summary>Null when models of this class have no such component, or this one does without it.</summary>
    public T? GetZModelComp<T>() where T : ZModelComp => ZModelArchetype.GetComponent<T>(compList_);

    protected void RegZModelComp<T>() where T : ZModelComp, new() => ZModelArchetype.RegComponent<T>();

    /// <summary>Gives the object back to the pool of its kind.</summary>
    public abstract void Recycle();

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    public abstract void PleaseInheritFromGenericVersion_ZModel_T();
}
