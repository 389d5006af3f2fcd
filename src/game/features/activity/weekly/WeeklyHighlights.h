#pragma once

// The events of the week, with their goals and the buttons that claim them. There is one panel: opening it again
// replaces it. Its art and the selected event stay from one opening to the next.
void showWeeklyHighlights();
void closeWeeklyHighlights();
