#pragma once

// For the last song of a week, once it is won. A story week is complete, opens the next one, and pays its
// coins once in each run through it; DataTransaction tells the result what there is to show. Events go on
// with their next week.
void RewardClearedWeek();
