using VeltEngine;
using VeltEngine.Platform;

namespace Nimbra;

/// <summary>Drives the objects of the cloud's library, and hands its calls to them.</summary>
public sealed class LudrinObjectManager : VeltBehaviour
{
    static LudrinObjectManager? instance;

    readonly Dictionary<ulong, LudrinObject> reflectible = [];
    readonly List<LudrinObject> updatable = [], removedUpdatable = [], removedReflectible = [];

    public static LudrinObjectManager Instance => instance ? instance! : instance = Make();

    public void Add(LudrinObject added)
    {
        if (added.Reflectible && reflectible.TryAdd(added.ObjectId, added))
            NimbraLibrary.nimbra_add_PlatformObject(added.ObjectId, added.GetType().FullName!);
        if (added.AcceptFrameUpdate && !updatable.Contains(added))
            updatable.Add(added);
    }

    static LudrinObjectManager Make()
    {
        var node = new Scenode(nameof(LudrinObjectManager));
        DontDestroyOnLoad(node);
        var made = node.AddComponent<LudrinObjectManager>();
        NimbraLibrary.nimbra_set_SendMessageCallback((ulong id, string function, string text) => made.Call(id, function, text));
        NimbraLibrary.nimbra_set_SendStructCallback((ulong id, string function, nint value) => made.Call(id, function, value));
        NimbraLibrary.nimbra_set_SendResultCallback((ulong id, string function, int result) => made.Call(id, function, result));
        NimbraLibrary.nimbra_set_SendResultStructCallback((ulong id, string function, nint result, int size) => made.Call(id, function, result, size));
        NimbraLibrary.nimbra_set_SendBufferCallback((ulong id, string function, nint buffer, int size) => made.Call(id, function, buffer, size));
        NimbraLibrary.nimbra_set_SendResultBufferCallback((ulong id, string function, int result, nint buffer, int size) => made.Call(id, function, result, buffer, size));
        NimbraLibrary.nimbra_set_SendResultStructBufferCallback((ulong id, string function, nint result, int resultSize, nint buffer, int size) =>
            made.Call(id, function, result, resultSize, buffer, size));
        NimbraLibrary.nimbra_set_SendVoidMethodCallback((ulong id, int method) => made.Find(id)?.PerformVoidMethodWithId(method));
        NimbraLibrary.nimbra_set_SendVoidMethodParamCallback((ulong id, int method, string text) => made.Find(id)?.PerformVoidMethodWithParam(method, text));
        NimbraLibrary.nimbra_set_SendVoidMethodBufferCallback((ulong id, int method, nint buffer, int size) => made.Find(id)?.PerformVoidMethodWithBuffer(method, buffer, size));
        return made;
    }

    LudrinObject? Find(ulong id) => reflectible.GetValueOrDefault(id);

    /// <summary>Calls one of its functions by name.</summary>
    void Call(ulong id, string function, params object[] arguments)
    {
        if (Find(id) is { } receiver)
            receiver.GetType().GetMethod(function, Array.ConvertAll(arguments, argument => argument.GetType()))?.Invoke(receiver, arguments);
    }

    protected override void Update()
    {
        foreach (var one in updatable)
            if (one.Removable)
                removedUpdatable.Add(one);
            else
                one.Update(Time.DeltaTime);
        foreach (var one in removedUpdatable)
            updatable.Remove(one);
        removedUpdatable.Clear();
        foreach (var one in reflectible.Values)
            if (one.Removable)
                removedReflectible.Add(one);
        foreach (var one in removedReflectible)
            Remove(one.ObjectId);
        removedReflectible.Clear();
    }

    protected override void OnApplicationPause(bool paused) => updatable.ForEach(one => one.OnApplicationPause(paused));

    protected override void OnDisable() => updatable.ForEach(static one => one.OnDisable());

    protected override void OnApplicationQuit()
    {
        updatable.ForEach(static one => one.OnApplicationQuit());
        updatable.Clear();
        foreach (var id in reflectible.Keys.ToArray())
            Remove(id);
        NimbraLibrary.nimbra_quit();
    }

    void Remove(ulong id)
    {
        reflectible.Remove(id);
        NimbraLibrary.nimbra_remove_PlatformObject(id);
    }
}
