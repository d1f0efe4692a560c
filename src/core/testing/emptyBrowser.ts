// Test files share the storage of their browser, and which of them comes before which is chance.
localStorage.clear();
sessionStorage.clear();
