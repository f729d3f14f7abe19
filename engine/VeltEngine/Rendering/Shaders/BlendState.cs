/*
 * Keeps colour and alpha factors apart; two states compare by value.
 */
namespace VeltEngine;

public record struct BlendState(bool Enabled, BlendFactor Source, BlendFactor Target, BlendFactor SourceAlpha, BlendFactor TargetAlpha);
