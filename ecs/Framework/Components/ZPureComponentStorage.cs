using System.Runtime.CompilerServices;
using DAraz;

namespace Orvex.ZGame.Pure;

/// <summary>Holds all components of one entity object in place, one field each. The classes below it are generated.</summary>
public class ZPureComponentStorage : IPureComponentAccessor<LifetimeComponent>
{
    /// <summary>In bytes: few kinds have more.</summary>
    const int UsualSize = 768;

    internal readonly byte number;

    /// <summary>The entity's number in the collection of its archetype, from 1 on; 0 outside of it.</summary>
    internal int place;

    internal ZPureArchetype? archetype;

    LifetimeComponent _lifetime;

    public ZPureComponentStorage() => number = StorageClasses.NumberOf(this);

    public ZPureEntity Entity { get; internal set; } = null!;

    /// <summary>The record of the entity's life. Writing it is never announced.</summary>
    public ref LifetimeComponent Value => ref _lifetime;

    public bool Has<T>() where T : struct => ComponentPlace<T>.IsIn(this);

    public ref T Get<T>() where T : struct => ref ComponentPlace<T>.In(this);

    public ref T UnsafeGet<T>() where T : struct => ref ComponentPlace<T>.In(this);

    public ZPureReader<T> Read<T>() where T : struct => new(ref ComponentPlace<T>.In(this));

    public ZPureWriter<T> Write<T>(WriteNotify notify = WriteNotify.Delay) where T : struct =>
        new(this, ref ComponentPlace<T>.In(this), notify);

    /// <inheritdoc cref="Ahead"/>
    public void Fetch() => Ahead.Fetch(this, UsualSize);

    /// <summary>Sets all components to zero. A pooled entity object calls it when its next life begins.</summary>
    public virtual void OnCreate() { }

    /// <summary>Copies the components that are declared with <see cref="AttrSyncAttribute"/> for this kind of relation to another entity.</summary>
    public virtual void SyncAttr(ZPureEntity pureEntity, int syncType, WriteNotify writeNotify) { }

    /// <summary>Ends a life: gives back what the components own and clears them.</summary>
    public virtual void OnDestroy() => _lifetime.Reset();

    /// <summary>The storage as the accessor of a component that it is known to hold.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal IPureComponentAccessor<T> AccessorOf<T>() where T : struct => Unsafe.As<IPureComponentAccessor<T>>(this);
}
