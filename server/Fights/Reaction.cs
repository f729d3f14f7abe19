using Zproto;

namespace VexorServer.Fights;

/// <param name="Push">metres a second, away from the blow</param>
/// <param name="Lift">the same upwards</param>
/// <param name="Time">seconds of the push</param>
/// <param name="DownTime">seconds on the ground afterwards</param>
sealed record Reaction(EBehitType Type, float Push, float Lift, float Time, float DownTime, float LeastPush);
