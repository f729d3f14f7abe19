namespace VeltEngine;

/// <param name="IsFrontFacing">It looks at whoever uses the machine.</param>
public readonly record struct CameraDevice(string Name, bool IsFrontFacing);
