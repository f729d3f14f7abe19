/*
 * Gives the game one place to borrow curves from, with a cache for each kind. A successful
 * TryGetCurve call adds a holder, which the matching ReturnCurve call takes away; without that the
 * curve would stay loaded until UnInit. Init opens the manager for returns, and UnInit closes it
 * and empties the caches.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>Lends curves by their addresses. Whoever gets one gives it back when done.</summary>
public sealed class ZCurveMgr : ZSingleton<ZCurveMgr>, ILifecycle
{
    /// <summary>
    /// Kept apart by kind, since each kind reads its own number of components from a file.
    /// </summary>
    readonly ZCurveCache<ZCurvePos> positions_ = new();
    readonly ZCurveCache<ZCurveRot> rotations_ = new();
    readonly ZCurveCache<ZCurveSimple> simples_ = new();
    readonly ZCurveCache<ZCurveVehicle> vehicles_ = new();
    bool inited_;

    public void Init() => inited_ = true;

    public void UnInit()
    {
        inited_ = false;
        positions_.Clear();
        rotations_.Clear();
        simples_.Clear();
        vehicles_.Clear();
    }

    public bool TryGetCurvePos(string? addr, [NotNullWhen(true)] out ZCurvePos? curve, bool ignoreNonExist = false) => positions_.TryGet(addr, out curve, ignoreNonExist);
    public bool TryGetCurveRot(string? addr, [NotNullWhen(true)] out ZCurveRot? curve, bool ignoreNonExist = false) => rotations_.TryGet(addr, out curve, ignoreNonExist);
    public bool TryGetCurveSimple(string? addr, [NotNullWhen(true)] out ZCurveSimple? curve, bool ignoreNonExist = false) => simples_.TryGet(addr, out curve, ignoreNonExist);
    public bool TryGetCurveVehicle(string? addr, [NotNullWhen(true)] out ZCurveVehicle? curve, bool ignoreNonExist = false) => vehicles_.TryGet(addr, out curve, ignoreNonExist);

    public void ReturnCurvePos(ref ZCurvePos? curve) => Return(positions_, ref curve);
    public void ReturnCurveRot(ref ZCurveRot? curve) => Return(rotations_, ref curve);
    public void ReturnCurveSimple(ref ZCurveSimple? curve) => Return(simples_, ref curve);
    public void ReturnCurveVehicle(ref ZCurveVehicle? curve) => Return(vehicles_, ref curve);

    /// <summary>After the game has ended its curves are in other hands already.</summary>
    void Return<T>(ZCurveCache<T> cache, ref T? curve) where T : ZCurve
    {
        // Clear has recycled held curves as well, so a late return would count down an object that
        // may have a new holder. The caller's reference then stays as it is.
        if (inited_)
            cache.Return(ref curve);
    }
}
