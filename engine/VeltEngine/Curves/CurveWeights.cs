/*
 * Tells which sides of a key have their own weight; Both contains In and Out, so test with a mask.
 */
namespace VeltEngine;

[Flags]
public enum CurveWeights { None = 0, In = 1, Out = 2, Both = 3 }
