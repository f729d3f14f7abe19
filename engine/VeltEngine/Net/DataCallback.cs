namespace VeltEngine.Net;

/// <summary>The bytes are valid only during the call.</summary>
public unsafe delegate void DataCallback(byte* p, uint n, nint client);
