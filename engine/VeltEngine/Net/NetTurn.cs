namespace VeltEngine.Net;

/// <summary>Why a member of the loop gets its turn.</summary>
enum NetTurn : byte { Close, Connected, Refused, Received, Receive, Sent }
