/*
 * Nonzero values equal the bone count; zero means Auto.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum SkinQuality { Auto = 0, OneBone = 1, TwoBones = 2, FourBones = 4 }
