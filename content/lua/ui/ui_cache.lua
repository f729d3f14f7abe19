-- Templates of views that stay loaded for a while after their last use, by address: 0 for a short, 1 for a longer, 2 for the longest time.
return { ["ui/views/curtain"] = 2 }
