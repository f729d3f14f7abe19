namespace Orvex.ZGame;

public struct ECSModelSwitchData
{
    public enum ESwitch { Visible = 0, Animator = 1, DynamicBone = 2, AimIK = 3, TwoBoneIK = 4, Count = 5 }

    /// <summary>A bit for each: which are meant, and which of them are on.</summary>
    public uint dirtyBit, switchBit;

    public readonly bool IsMeant(ESwitch feature) => (dirtyBit >> (int)feature & 1) != 0;
    public readonly bool IsOn(ESwitch feature) => (switchBit >> (int)feature & 1) != 0;

    public void Set(ESwitch feature, bool enable)
    {
        var bit = 1u << (int)feature;
        (dirtyBit, switchBit) = (dirtyBit | bit, enable ? switchBit | bit : switchBit & ~bit);
    }
}
