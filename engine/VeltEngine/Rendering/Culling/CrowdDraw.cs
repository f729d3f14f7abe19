namespace VeltEngine;

/// <summary>Those of a group whom a view shows about equally far away.</summary>
/// <param name="First">of the members that the view holds</param>
/// <param name="Place">where one of them is</param>
readonly record struct CrowdDraw(CrowdGroup Group, int First, int Count, Vector3 Place);
