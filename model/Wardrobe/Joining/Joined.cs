using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// What a model shows of things that are joined from parts, and what it is going to show. Models that want the same share it.
/// </summary>
sealed class Joined<T>(Func<SharedResults<T>> shared) where T : SharedResult
{
    ModelMeshKey readyKey, heldKey;
    T? ready;

    /// <summary>What the shown thing was made of.</summary>
    public ModelMeshKey Key { get; private set; }

    public T? Shown { get; private set; }

    /// <summary>Whether it is shown already, or somebody else has the same. Otherwise it has to be made.</summary>
    public bool IsAtHand(ModelMeshKey wanted)
    {
        DropReady();
        return wanted == Key || wanted == default || Take(wanted);
    }

    public async VeltTask Make(ModelMeshKey wanted, Join<T> join, LoadTurn turn)
    {
        using var parts = join;
        await join.Load(turn);
        await ZModelCombineTexMgr.Instance.WaitForApply(turn.Source);
        // Somebody else may have been quicker.
        if (Take(wanted) || join.Make() is not { } made)
            return;
        shared().Add(wanted, made);
        (ready, readyKey) = (made, wanted);
    }

    /// <summary>What is made of these parts stays even while nobody shows it, until others are named here.</summary>
    public void Hold(ModelMeshKey wanted)
    {
        if (wanted == heldKey)
            return;
        shared().Held.Remove(heldKey);
        heldKey = wanted;
        if (wanted != default)
            shared().Held.Add(wanted);
    }

    /// <summary>Shows what was prepared.</summary>
    /// <returns>whether there was anything</returns>
    public bool Apply()
    {
        if (ready == null)
            return false;
        Release();
        (Shown, Key, ready) = (ready, readyKey, null);
        return true;
    }

    public void DropReady()
    {
        if (ready != null)
            Return(readyKey);
        ready = null;
    }

    public void Unload()
    {
        Hold(default);
        DropReady();
        Release();
    }

    bool Take(ModelMeshKey wanted)
    {
        if (shared().Retain(wanted) is not { } found)
            return false;
        (ready, readyKey) = (found, wanted);
        return true;
    }

    void Release()
    {
        if (Shown != null)
            Return(Key);
        (Shown, Key) = (null, default);
    }

    void Return(ModelMeshKey key)
    {
        if (!shared().Release(key))
            ZDebug.LogError("impossible here, invalid key, value={0}", key);
    }
}
