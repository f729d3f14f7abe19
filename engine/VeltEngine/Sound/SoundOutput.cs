namespace Sonvex;

/// <summary>Silent: nothing is heard, and sounds go on with the time of the game.</summary>
public enum SoundOutput { Device, Silent }
