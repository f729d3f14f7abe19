/*
 * Priorities for background loading, rising from Low, which is the default.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public enum BackgroundPriority { Low, BelowNormal, Normal, High }
