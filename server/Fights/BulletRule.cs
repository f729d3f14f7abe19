using Zproto;

namespace VexorServer.Fights;

/// <summary>What a stage shoots.</summary>
/// <param name="Time">seconds of the stage</param>
/// <param name="Offset">from where it comes, as seen by the one who shoots</param>
sealed record BulletRule(int Stage, int Id, float Time, Vector3 Offset);
