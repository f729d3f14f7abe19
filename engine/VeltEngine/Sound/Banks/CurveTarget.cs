namespace Sonvex;

/// <summary>In decibels, in hundredths of a half-tone, and in hertz above which little is heard.</summary>
enum CurveTarget { Gain, Pitch, LowPass }
