using Google.Protobuf;
using Zproto;

namespace VexorServer.World;

/// <summary>Somebody who is in a scene and seen there.</summary>
public abstract partial class Actor
{
    const float Scale = 1;

    readonly Dictionary<EAttrType, Attr> attrs = [];
    readonly Dictionary<EAttrType, MapAttr> maps = [];
    AoiSyncDelta? news;
    bool isStateNew;
    (Place, Place, EActorState, EMoveType, float, object?) shown;

    public abstract EEntityType Type { get; }

    public abstract long Id { get; }

    public long Uuid => Id << 16 | (long)Type << 6;

    /// <summary>Whether others see it.</summary>
    public virtual bool IsPresent => true;

    /// <summary>How those see it go who don't see it any more.</summary>
    public virtual EDisappearType Farewell => EDisappearType.EdisappearNormal;

    public Place Place { get; protected set; }

    /// <summary>Where it is going.</summary>
    public Place Target { get; protected set; }

    /// <summary>Clients begin it anew when they are told, so they hear only of a state that was entered.</summary>
    public EActorState State
    {
        get;
        protected set => (field, isStateNew) = (value, true);
    }

    public EMoveType MoveType { get; protected set; }

    /// <summary>Metres a second.</summary>
    public float Speed { get; protected set; }

    /// <summary>What else makes up the movement; another object for each news.</summary>
    protected virtual object? Course => null;

    /// <summary>What others have to hear since the step before; null for nothing.</summary>
    public AoiSyncDelta? Change { get; private set; }

    /// <summary>The same without the movement, which is its own client's affair.</summary>
    public AoiSyncDelta? OwnChange { get; private set; }

    /// <summary>What happens to it until the next step, as clients are told: hits, buffs and the like.</summary>
    public AoiSyncDelta Happening => news ??= new() { Uuid = Uuid, Attrs = new() };

    public void Set(EAttrType id, long value) => Set(Attributes.Of(id, value));

    public void Set(EAttrType id, float value) => Set(Attributes.Of(id, value));

    public void Set(EAttrType id, string value) => Set(Attributes.Of(id, value));

    public void Set(EAttrType id, IMessage value) => Set(Attributes.Of(id, value));

    public void Set(EAttrType id, IEnumerable<IMessage> list) => Set(Attributes.Of(id, list));

    public void Set(EAttrType id, long[] numbers) => Set(Attributes.Of(id, numbers));

    public Entity Snapshot()
    {
        var all = Movement().With(EAttrType.AttrScale, Scale);
        Describe(all);
        all.Attrs.AddRange(attrs.Values);
        all.MapAttrs.AddRange(maps.Values);
        var snapshot = new Entity { Uuid = Uuid, EntType = Type, Attrs = all };
        Describe(snapshot);
        return snapshot;
    }

    /// <summary>Whether anybody is told what happens to it. Until then it waits.</summary>
    protected virtual bool IsHeard => true;

    /// <param name="isWatched">Whether somebody may want to hear of it.</param>
    public void Step(float seconds, bool isWatched)
    {
        Move(seconds);
        (Change, OwnChange) = (null, null);
        if (!IsHeard)
            return;
        if (!isWatched)
        {
            // Who comes later is shown all of it.
            (news, shown, isStateNew) = (null, default, false);
            return;
        }
        var now = (Place, Target, State, MoveType, Speed, Course);
        (OwnChange, news) = (news, null);
        Change = OwnChange;
        if (isStateNew || !now.Equals(shown))
        {
            Change = OwnChange?.Clone() ?? new() { Uuid = Uuid, Attrs = new() };
            Change.Attrs.Attrs.AddRange(News().Attrs.Where(attr => isStateNew || attr.Id != (int)EAttrType.AttrState));
        }
        (shown, isStateNew) = (now, false);
    }

    /// <summary>Who is shown all of it anew needs no older news.</summary>
    protected void DropNews() => news = null;

    /// <summary>What others can do with it besides: rows of InteractiveTable.</summary>
    public void Offer(params int[] interactions)
    {
        var map = maps[EAttrType.AttrDynamicInteractionId] = Attributes.Of(EAttrType.AttrDynamicInteractionId, interactions);
        Happening.Attrs.MapAttrs.Add(map);
    }

    /// <summary>An empty map, which those who see it take for all that there is.</summary>
    protected void PutMap(EAttrType id) => maps[id] = new() { Id = (int)id, IsClear = true };

    /// <summary>Changes one value of a map.</summary>
    protected void Put(EAttrType id, long key, IMessage value) => Alter(id, new() { Key = Attributes.Of(id, key).RawData, Value = Attributes.Of(id, value).RawData });

    protected void TakeOut(EAttrType id, long key) => Alter(id, new() { Key = Attributes.Of(id, key).RawData, IsRemove = true });

    void Alter(EAttrType id, MapAttrValue entry)
    {
        var all = maps[id].Attrs;
        if (all.FirstOrDefault(old => old.Key == entry.Key) is { } before)
            all.Remove(before);
        if (!entry.IsRemove)
            all.Add(entry);
        var change = Happening.Attrs.MapAttrs.FirstOrDefault(map => map.Id == (int)id);
        if (change == null)
            Happening.Attrs.MapAttrs.Add(change = new() { Id = (int)id });
        change.Attrs.Add(entry);
    }

    /// <summary>Everybody who sees it hears of the change, and who comes later of the value.</summary>
    void Set(Attr attr)
    {
        var id = (EAttrType)attr.Id;
        if (attrs.GetValueOrDefault(id)?.RawData == attr.RawData)
            return;
        attrs[id] = attr;
        var changes = Happening.Attrs.Attrs;
        // Who never arrives would heap them up.
        if (!IsHeard && changes.FirstOrDefault(old => old.Id == attr.Id) is { } before)
            changes.Remove(before);
        changes.Add(attr);
    }

    protected virtual void Move(float seconds) { }

    protected abstract void Describe(AttrCollection attrs);

    /// <summary>What it has besides attributes.</summary>
    protected virtual void Describe(Entity snapshot) { }

    /// <summary>For those who see it already.</summary>
    protected virtual AttrCollection News() => Movement();

    protected virtual AttrCollection Movement() => new AttrCollection()
        .With(EAttrType.AttrPos, new Vector3 { X = Place.X, Y = Place.Y, Z = Place.Z }).With(EAttrType.AttrDir, Place.Dir)
        .With(EAttrType.AttrTargetPos, new Vector3 { X = Target.X, Y = Target.Y, Z = Target.Z }).With(EAttrType.AttrTargetDir, Target.Dir)
        .With(EAttrType.AttrState, (int)State).With(EAttrType.AttrMoveType, (int)MoveType).With(EAttrType.AttrVelocity, Speed);
}
