namespace VexorServer.Fights;

/// <summary>How often a hit strikes the same one, and after how many seconds again.</summary>
/// <param name="Earliest">seconds after the skill began</param>
readonly record struct HitRhythm(int Count, float Interval, float Earliest);
