/*
 * Value pair for particle start ranges; Min and Max order is unchecked.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public record struct MinMax(float Min, float Max);
