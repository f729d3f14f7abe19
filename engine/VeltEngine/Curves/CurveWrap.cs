/*
 * Names what happens outside the keys; Evaluate moves the time only for Loop and PingPong and
 * otherwise holds the end value.
 */
namespace VeltEngine;

public enum CurveWrap { Default = 0, Once = 1, Loop = 2, PingPong = 4, ClampForever = 8 }
