/*
 * Loads wind tunnels by number and lends out their paths. EnterTunnel puts the player into the
 * tunnel state, after which CtrlTunnelFlyComp and ZStateTunnelFlyComp each take a loan of their
 * own. Every successful TryGetTunnelWay needs one ReturnTunnelWay. A tunnel stays cached after its
 * last return, until UnInit clears them all. Ring calls go to the cached tunnel and do nothing
 * when there is none.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using Halvor;
using Orvex.Define;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tunnels of wind, which carry people along a path. Each is loaded once, and shared by all who fly through it.</summary>
public sealed class ZWindTunnelMgr : ZSingleton<ZWindTunnelMgr>, ILifecycle
{
    readonly Dictionary<int, WindTunnel> tunnels_ = [];

    public void Init() { }

    /// <summary>Carries the player off, if what he does allows it.</summary>
    public void EnterTunnel(int tunnelId)
    {
        // Comparing with true also turns away a table that is missing.
        if (WindTunnelTableBase.GetTable(false)?.ContainsKey(tunnelId) != true)
        {
            ZDebug.LogError("[ZWindTunnelMgr EnterTunnel] 风通道配置不存在, id:{0}。", tunnelId);
            return;
        }
        // The path is borrowed last, so a refusal before it leaves nothing to return. The loan
        // also proves that the path can be loaded before the state changes.
        if (ZEntityMgr.Instance.PlayerEnt is not { PlayerCtrlComp: { } control } player
            || control.CanEnterState(EActorState.ActorStateTunnelFly) != ECheckEnterResult.ESuccess || !TryGetTunnelWay(tunnelId, out _))
            return;
        // Must come before the switch, because CtrlTunnelFlyComp.Init reads the number from this
        // attribute.
        player.SetLocalAttrTunnelId(tunnelId);
        control.ForceSwitchState(EActorState.ActorStateTunnelFly);
        // Ends only the loan taken above for the check.
        ReturnTunnelWay(tunnelId);
    }

    /// <summary>Lends the path of a tunnel, until <see cref="ReturnTunnelWay"/>.</summary>
    public bool TryGetTunnelWay(int tunnelId, [NotNullWhen(true)] out ZTranslateWayItem? tunnelItem)
    {
        // When the result is false the path is null and no loan was made, so the caller must not
        // return one. Failures are not cached, and the next call tries to load again.
        tunnelItem = null;
        if (!tunnels_.TryGetValue(tunnelId, out var tunnel))
        {
            if (!WindTunnelTableBase.Rows.TryGetValue(tunnelId, out var row, false))
            {
                ZDebug.LogError("[ZWindTunnelMgr] can not find wind tunnel config by id:{0}", tunnelId);
                return false;
            }
            var way = ClientPathWayJSONSerialize.TranslatePathDeSerialize(row.EffectPath);
            // A path without points counts as a failure; whoever borrows one may rely on at least
            // one point.
            if (way is not { Points.Count: > 0 })
            {
                // A file that cannot be read is in the log already.
                if (way != null || string.IsNullOrEmpty(row.EffectPath))
                    ZDebug.LogError("[ZWindTunnelMgr] load wind tunnel failed, id:{0}", tunnelId);
                way?.Recycle();
                return false;
            }
            // Whether one can steer comes from the table row, not from the path, and is set once
            // on loading.
            way.IsControllable = row.IsControllable;
            tunnels_.Add(tunnelId, tunnel = new(way));
        }
        tunnel.Retain();
        tunnelItem = tunnel.Way;
        return true;
    }

    public void ReturnTunnelWay(int tunnelId)
    {
        if (tunnels_.TryGetValue(tunnelId, out var tunnel))
            tunnel.Release();
        else
            ZDebug.LogError("[ZWindTunnelMgr] return tunnel way item error, id:{0} not exist in cache.", tunnelId);
    }

    /// <summary>Shows the rings around a place on the path.</summary>
    public void UpdateRingEffect(int tunnelId, int moveIndex, float moveT) =>
        tunnels_.GetValueOrDefault(tunnelId)?.ShowRings(moveIndex, moveT, StringConstDefine.EFFECT_TUNNEL_PATH_RING);

    public void RemoveRingEffects(int tunnelId) => tunnels_.GetValueOrDefault(tunnelId)?.HideRings();

    /// <summary>
    /// A tunnel that is not cached counts as no ring crossed.
    /// </summary>
    public bool CheckCrossedRingPoint(int tunnelId, int lastIndex, float lastT, int curIndex, float curT) =>
        tunnels_.GetValueOrDefault(tunnelId)?.HasRingBetween((lastIndex, lastT), (curIndex, curT)) == true;

    public void UnInit()
    {
        foreach (var tunnel in tunnels_.Values)
        {
            // Rings go before their path, whatever loans are still out. A loan returned after this
            // finds no tunnel and is logged as an error.
            tunnel.DropRings();
            tunnel.Way.Recycle();
        }
        tunnels_.Clear();
    }
}
