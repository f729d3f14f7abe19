namespace Orvex.ZGame;

/// <param name="InteractionTime">when somebody last used the object, in seconds; 0 if the client has not heard of it</param>
public readonly record struct ServerStateData(int ObjState, long InteractionTime);
