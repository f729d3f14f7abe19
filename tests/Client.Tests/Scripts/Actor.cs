/*
 * A scripted character for tests: attributes come from a dictionary that the test fills, and
 * changes of visibility are written as text to a queue given from outside. Several actors can
 * share one queue, which then shows the order of calls across them by name.
 */
using System.Collections.Concurrent;
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Client.Tests;

/// <summary>A character whose attributes the test sets, and that notes what is done to it.</summary>
sealed class Actor(string name, ConcurrentQueue<string> calls) : PlayerEnt, IActor
{
    /// <summary>
    /// Hides the inherited member, so it is reached only through a variable of type Actor.
    /// </summary>
    public new Dictionary<Enum, object> Attrs { get; } = [];

    public EActorState State { get; set; }
    public bool IsModelLoaded => true;
    public IModelMaterials? Materials => null;
    IActor? IActor.TopSummoner => null;
    public bool IsFollow => false;
    public IReadOnlyList<IActor>? Passengers => null;

    public Vector3 Position
    {
        // Writes to the component, where code that reads the position from there finds it.
        set => PureComponents.Get<LocalAttrVirtualPosComponent>().Value = value;
    }

    /// <summary>
    /// A missing attribute gives the default of T. A stored value is unboxed, so it must have
    /// exactly the type asked for: an int read as long throws.
    /// </summary>
    T IActor.GetAttr<T>(EAttrType type, bool checkInherit) => Attrs.TryGetValue(type, out var value) ? (T)value : default!;
    T IActor.GetAttr<T>(EAttrModelType type) => Attrs.TryGetValue(type, out var value) ? (T)value : default!;
    public void SetModelVisible(bool isVisible, EVisibleSource source) => calls.Enqueue($"{name}.SetModelVisible({isVisible}, {source})");
    public void SetModelRenderVisible(bool isVisible, EVisibleSource source) => calls.Enqueue($"{name}.SetModelRenderVisible({isVisible}, {source})");
    public void PlaceAt(Vector3 position) { }

    public override string ToString() => name;
}
