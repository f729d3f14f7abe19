namespace Sonvex;

/// <summary>The numbers are also those of the file hooks.</summary>
public enum Result { NoHandler = 0, Success = 1, Fail = 2, FileNotFound = 66 }
