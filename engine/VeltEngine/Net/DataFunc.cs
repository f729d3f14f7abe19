namespace VeltEngine.Net;

/// <summary>The bytes are valid only during the call.</summary>
public delegate void DataFunc(ReadOnlySpan<byte> bytes);
