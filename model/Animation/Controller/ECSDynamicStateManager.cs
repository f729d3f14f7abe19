using DAraz;
using DAraz.Interface;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Keeps the states that were put together for all crowd bodies, by the hashes of their names.</summary>
public sealed class ECSDynamicStateManager : ZSingleton<ECSDynamicStateManager>, ILifecycle
{
    readonly Dictionary<Hash128, ECSDynamicStateBlob> stateDict_ = [];

    public void Init() { }

    public void UnInit()
    {
        foreach (var state in stateDict_.Values)
            state.Dispose();
        stateDict_.Clear();
    }

    /// <param name="blob">stays the manager's own</param>
    public bool TryGet(Hash128 nameHash, out ECSDynamicStateBlob blob) => stateDict_.TryGetValue(nameHash, out blob);

    /// <returns>false when there is one of that name already; the caller keeps his</returns>
    public bool Register(Hash128 nameHash, ECSDynamicStateBlob blob) => stateDict_.TryAdd(nameHash, blob);
}
