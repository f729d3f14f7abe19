namespace VeltEngine;

public sealed class WaitForFixedUpdate;
