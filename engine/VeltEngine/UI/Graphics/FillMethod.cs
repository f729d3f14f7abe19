/*
 * Lists the fill shapes; Image hands Radial90 and above to RadialFill.
 */
namespace VeltEngine.UI;

public enum FillMethod { Horizontal = 0, Vertical = 1, Radial90 = 2, Radial180 = 3, Radial360 = 4 }
