namespace Orvex.ZGame;

/// <summary>Hears that a layer begins something or stops, and when it has played a round.</summary>
/// <param name="isLoopEnd">a round is over, and the next one begins</param>
/// <param name="length">seconds of a round</param>
/// <param name="mainClipName">empty where no clip of a mix stands out</param>
public delegate void ZControllerStateCallback(EAnimLayer layer, bool isLoopEnd, float normalizedTime, float length, string mainClipName, in ZControllerState state);
