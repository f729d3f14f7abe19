using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A place for one template of crowd bodies. The latest request counts, and what was there stays until its successor has come.</summary>
sealed class HeldStates
{
    readonly LoadTurns loads = new();

    /// <summary>By its hash; zero for none.</summary>
    public Hash128 Value { get; private set; }

    /// <param name="allowFail">a missing one is no error</param>
    /// <param name="onRemove">called before one is let go</param>
    public async VeltTask<HeldLoad> Load(string? address, bool allowFail, Action<Hash128> onRemove)
    {
        loads.End();
        if (string.IsNullOrEmpty(address))
            return HeldLoad.Missing;
        var turn = loads.Begin();
        try
        {
            var loaded = await ECSModelResourceManager.LoadStateTemplate(address, turn.Source, allowFail);
            if (turn.IsOver || loaded == default || loaded == Value)
            {
                ECSModelResourceManager.ReleaseStateTemplate(loaded);
                return turn.IsOver ? HeldLoad.Overtaken : loaded == default ? HeldLoad.Missing : HeldLoad.Same;
            }
            GiveBack(onRemove);
            Value = loaded;
            return HeldLoad.Changed;
        }
        catch (ZCancelException)
        {
            return HeldLoad.Overtaken;
        }
        finally
        {
            loads.End(turn);
        }
    }

    public void Release(Action<Hash128> onRemove)
    {
        loads.End();
        GiveBack(onRemove);
    }

    void GiveBack(Action<Hash128> onRemove)
    {
        if (Value == default)
            return;
        onRemove(Value);
        ECSModelResourceManager.ReleaseStateTemplate(Value);
        Value = default;
    }
}
