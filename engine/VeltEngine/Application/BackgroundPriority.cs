/*
 * Levels for Application.BackgroundLoadingPriority, which starts at BelowNormal, declared from
 * lowest to highest.
 */
namespace VeltEngine;

public enum BackgroundPriority { Low, BelowNormal, Normal, High }
