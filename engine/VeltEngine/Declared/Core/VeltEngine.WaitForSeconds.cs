/*
 * Carries a wait time in seconds, fixed at construction and returned exactly as passed.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class WaitForSeconds(float seconds) { public float Seconds => seconds; }
