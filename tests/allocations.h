#pragma once

// How often the program has asked for memory, in all of its threads. A program that is linked with this counts.
long Allocations();
