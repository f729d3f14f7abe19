/*
 * Pairs the depth write switch with the test; compares by value.
 */
namespace VeltEngine;

public record struct DepthState(bool Write, CompareFunction Compare);
