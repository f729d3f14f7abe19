/*
 * An on-off setting that takes the target's value for any t above 0.
 */
namespace VeltEngine;

public class BoolParameter(bool v, bool overridden = false) : VolumeParameter<bool>(v, overridden);
