namespace Orvex.ZInput;

/// <summary>Players of the device library, of whom the first plays the game.</summary>
public static class InputixPlayerConst
{
    public const int Player0 = 0, UISystemPlayer = 1, System = 9999999;
}
