/*
 * Keeps the table row and the curves of one ride for whoever moves its rider. Use picks the ride
 * and has to come first; Gait, LengthOf, At and Growth then answer for it until Release or another
 * id. Without curves the last three give 0, and Gait has no landing curve as long as there is no
 * row.
 */
using DAraz;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

using CurveType = ZCurveVehicle.CurveType;

/// <summary>How one moves on what he rides. It is looked up once a ride.</summary>
sealed class RideHandling
{
    /// <summary>
    /// Shared by all instances, so a missing curve name is reported only once.
    /// </summary>
    static readonly HashSet<string> missing_ = [];

    int rideId_;
    ZCurveVehicle? curve_;

    public VehicleBaseTableBase? Row { get; private set; }

    public bool HasCurves => curve_ != null;

    public Gait Gait
    {
        get
        {
            var global = ZGlobalMgr<Global>.Instance;
            return new()
            {
                TurnsByAngle = global.RideAngleSpeedRotate,
                TurnVelocity = global.RideTurnVelocity,
                StartTime = global.RideMoveStartTime,
                LandingCurve = Row is { JumpEndMoveCurve.Length: > 0 } row ? row.JumpEndMoveCurve : null,
                LandingTime = global.RideJumpEndToIdleTime,
            };
        }
    }

    public void Use(int rideId)
    {
        // The same id again costs no lookup, even if its curves were not found, since the id is
        // kept with the row.
        if (rideId == rideId_)
            return;
        Release();
        // An unknown id leaves 0 behind and is looked up afresh at the next call.
        if (rideId == 0 || !VehicleBaseTableBase.Rows.TryGetValue(rideId, out var row, false))
            return;
        (rideId_, Row) = (rideId, row);
        if (!ZCurveMgr.Instance.TryGetCurveVehicle(row.MoveCurve, out curve_, true) && missing_.Add(row.MoveCurve))
            ZDebug.LogError("无法找到曲线：{0}", row.MoveCurve);
    }

    public void Release()
    {
        if (curve_ != null)
            ZCurveMgr.Instance.ReturnCurveVehicle(ref curve_);
        (rideId_, Row) = (0, null);
    }

    public float LengthOf(CurveType type) => curve_?.GetLength(type) ?? 0;

    /// <returns>0 without curves</returns>
    public float At(CurveType type, double time) => curve_?.Evaluate((float)time, type) ?? 0;

    /// <summary>By how much the value grows from there on.</summary>
    public float Growth(CurveType type, double time, float deltaTime) => curve_?.EvaluateDelta((float)time, deltaTime, type) ?? 0;
}
