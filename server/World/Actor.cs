using Zproto;

namespace VexorServer.World;

/// <summary>Somebody who is in a scene and seen there.</summary>
public abstract class Actor
{
    const float Scale = 1;

    (Place, Place, EActorState, EMoveType, float, object?) shown;

    public abstract EEntityType Type { get; }

    public abstract long Id { get; }

    public long Uuid => Id << 16 | (long)Type << 6;

    public Place Place { get; protected set; }

    /// <summary>Where it is going.</summary>
    public Place Target { get; protected set; }

    public EActorState State { get; protected set; }

    public EMoveType MoveType { get; protected set; }

    /// <summary>Metres a second.</summary>
    public float Speed { get; protected set; }

    /// <summary>What else makes up the movement; another object for each news.</summary>
    protected virtual object? Course => null;

    /// <summary>What others have to hear since the step before; null for nothing.</summary>
    public AoiSyncDelta? Change { get; private set; }

    public Entity Snapshot()
    {
        var attrs = Movement().With(EAttrType.AttrScale, Scale);
        Describe(attrs);
        return new() { Uuid = Uuid, EntType = Type, Attrs = attrs };
    }

    public void Step(float seconds)
    {
        Move(seconds);
        var now = (Place, Target, State, MoveType, Speed, Course);
        Change = now == shown ? null : new() { Uuid = Uuid, Attrs = News() };
        shown = now;
    }

    protected virtual void Move(float seconds) { }

    protected abstract void Describe(AttrCollection attrs);

    /// <summary>For those who see it already.</summary>
    protected virtual AttrCollection News() => Movement();

    protected virtual AttrCollection Movement() => new AttrCollection()
        .With(EAttrType.AttrPos, new Vector3 { X = Place.X, Y = Place.Y, Z = Place.Z }).With(EAttrType.AttrDir, Place.Dir)
        .With(EAttrType.AttrTargetPos, new Vector3 { X = Target.X, Y = Target.Y, Z = Target.Z }).With(EAttrType.AttrTargetDir, Target.Dir)
        .With(EAttrType.AttrState, (int)State).With(EAttrType.AttrMoveType, (int)MoveType).With(EAttrType.AttrVelocity, Speed);
}
