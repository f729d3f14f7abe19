using DAraz.Interface;
using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// An actor of the scene: a character, a monster, a vehicle, a bullet. Its object, with all that is made for the kind once, waits in a
/// pool between its lives.
/// </summary>
public abstract partial class ZEntity : ZPureEntity, IObjPooled, IObjPooledEx, IUpdate, IPostUpdate, ILateUpdate, IAttrHost
{
    long? summonUuid_, topSummonUuid_;

    public EEntityState EntityState { get; private set; } = EEntityState.EDestroyed;

    public EEntityDestroyType DestroyType { get; private set; }

    /// <summary>One of each class that the kind has.</summary>
    public ZComponent[] CompList { get; private set; } = [];

    /// <summary>What the actor is seen doing; from <see cref="Init"/> until the object returns to its pool.</summary>
    public ZStateMachine StateMachine { get; internal set; } = null!;

    /// <summary>The body; another one than <see cref="MainModelId"/> names while the entity is shifted into another shape.</summary>
    public ZModel? Model { get; private set; }

    public int ModelId { get; set; }

    public int MainModelId { get; set; }

    /// <summary>Follows others within a frame, so it is updated after them.</summary>
    public bool IsAfterUpdate { get; set; }

    public bool IsStatic { get; set; } = true;

    public bool IsStickGround { get; set; } = true;

    public bool IsInView { get; set; }

    /// <summary>Its body consists of parts that are hit one by one.</summary>
    public bool IsBodyPart { get; set; }

    /// <summary>Its cell in the view grid, or -1.</summary>
    public int ViewCellIdx { get; set; } = -1;

    /// <summary>Lives in the same dimension of the scene as the player.</summary>
    public bool IsSameSceneDimension { get; set; }

    public bool IsDestroying => EntityState == EEntityState.EDestroying;

    public abstract ZEntityArchetype EntityArchetype { get; }

    public abstract EEntityType EntType { get; }

    /// <summary>How many watchers the kind registers.</summary>
    public abstract int WatchCount { get; }

    /// <summary>What steers the entity; null for kinds that nothing steers here.</summary>
    public virtual CtrlCompBase? CtrlCompBase => null;

    /// <summary>How the scene or the template describes the entity; null for kinds that do without.</summary>
    protected IEntityConfig? Row { get; private set; }

    protected sealed override IPureArchetype Archetype => EntityArchetype;

    ZAttrCollection? modelAttrs_ => Model?.Attrs;

    public ZEventDispatcher? ModelEventDispatcher => Model?.EventDispatcher;

    /// <summary>Null when the kind has no such component, or this life does without it.</summary>
    public T? GetComponent<T>() where T : ZComponent => EntityArchetype.GetComponent<T>(CompList);

    public ZPureEntity AsPureEntity() => this;

    /// <summary>Gives the object back to the pool of its kind.</summary>
    public abstract void Recycle();

    /// <summary>Keeps classes from deriving from this one directly: their archetype hangs on the generic version.</summary>
    protected abstract void PleaseInheritFromGenericVersion_ZEntity_T();
}
