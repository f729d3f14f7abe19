using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Zproto;

namespace Ecs.Tests;

/// <summary>An entity with everything that systems ask for set by hand.</summary>
abstract class Actor<T> : ZEntity<T>, IActor, IModelMaterials where T : Actor<T>
{
    readonly Dictionary<Enum, object> attrs = [];

    public override int WatchCount => 0;
    public EActorState State { get; set; }
    public bool IsModelLoaded { get; set; } = true;
    public IModelMaterials? Materials { get; set; }
    public new IActor? TopSummoner { get; set; }
    public bool IsFollow { get; set; } = true;
    public IReadOnlyList<IActor>? Passengers { get; set; }

    /// <summary>What was done to the entity since the last look.</summary>
    public List<string> Done { get; } = [];

    public object this[Enum attr]
    {
        set => attrs[attr] = value;
    }

    V IActor.GetAttr<V>(EAttrType type, bool checkInherit) => attrs.TryGetValue(type, out var value) ? (V)value : default!;

    V IActor.GetAttr<V>(EAttrModelType type) => attrs.TryGetValue(type, out var value) ? (V)value : default!;

    public void SetModelVisible(bool isVisible, EVisibleSource source) => Done.Add($"visible {isVisible} {source}");

    public void SetModelRenderVisible(bool isVisible, EVisibleSource source) => Done.Add($"rendered {isVisible} {source}");

    public void PlaceAt(Vector3 position) => Done.Add($"at {position.X} {position.Y} {position.Z}");

    public void SetV4ParamById(int id, Vector4 value, uint type) => Done.Add($"{id} {value.X} {value.Y} {value.Z:F2} {value.W}");

    public override void Recycle() { }

    protected override void OnRegAttrWatchers() { }

    public string[] Look()
    {
        string[] done = [.. Done];
        Done.Clear();
        return done;
    }
}

[ZPureComponentStorageType(typeof(NpcEnt__Storage))]
sealed class Npc : Actor<Npc>
{
    public override EEntityType EntType => EEntityType.EntNpc;
}

[ZPureComponentStorageType(typeof(CharEnt__Storage))]
sealed class Character : Actor<Character>
{
    public override EEntityType EntType => EEntityType.EntChar;
}

[ZPureComponentStorageType(typeof(PetEnt__Storage))]
sealed class Pet : Actor<Pet>
{
    public override EEntityType EntType => EEntityType.EntPet;
}

[ZPureComponentStorageType(typeof(BulletEnt__Storage))]
sealed class Bullet : Actor<Bullet>
{
    public override EEntityType EntType => EEntityType.EntBullet;
}

[ZPureComponentStorageType(typeof(VehicleEnt__Storage))]
sealed class Vehicle : Actor<Vehicle>
{
    public override EEntityType EntType => EEntityType.EntVehicle;
}

[ZPureComponentStorageType(typeof(ToyEnt__Storage))]
sealed class Toy : Actor<Toy>
{
    public override EEntityType EntType => EEntityType.EntToy;
}
