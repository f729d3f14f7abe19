// Lists that kernels add to. The processor sets the counter beforehand and may copy it afterwards.

#define VELT_APPEND(type, name) \
    layout(std430) buffer name { type name##_Data[]; }; \
    layout(std430) buffer name##_Counter { uint name##_Count; }

// What the buffer has no room for is left out, though the counter goes on.
#define velt_append(name, value) \
    { uint velt_place = atomicAdd(name##_Count, 1u); if (velt_place < uint(name##_Data.length())) name##_Data[velt_place] = value; }
