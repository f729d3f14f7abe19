return function() return "The lanterns are lit, traveller" end
